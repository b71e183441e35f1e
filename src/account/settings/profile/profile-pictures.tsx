/*
 * Shows the cover photo and the avatar, each with a button that replaces it. The button clicks a
 * hidden file input; choosing a file there starts the upload straight away, with no save step.
 * usePictureUpload serves both pictures: it reads the file as a data URL, posts it to the path of
 * its kind and hands the user from the answer to takeUser. The component itself keeps no copy of a
 * new picture and draws what the user prop holds.
 */
import { Camera, ImagePlus } from 'lucide-react'
import { type ChangeEvent, useRef } from 'react'
import { useSavedUser, useSettingsToasts } from '@/account/settings/use-settings-answers'
import { readJsonRecord } from '@/core/api/read-json-record'
import { sendApiRequest } from '@/core/api/send-api-request'
import { useApiAction } from '@/core/actions/use-api-action'
import { FileRefused, readFileAsDataUrl } from '@/core/files/read-file-as-data-url'
import type { User } from '@/core/session/user'
import { useI18n } from '@/core/translation/i18n-provider'
import { Avatar } from '@/kit/avatar'
import { Button } from '@/kit/button'
import { cn } from '@/kit/cn'
import { Spinner } from '@/kit/spinner'

const MEGABYTE = 1024 * 1024
/**
 * field is the key of the picture in the request body, and megabytes is the largest file taken: 5
 * gives 5 * 1024 * 1024 = 5242880 bytes.
 */
const pictures = {
  cover: { field: 'coverPhoto', path: '/api/user/cover-photo', megabytes: 10, done: 'settings.coverPhotoUpdated' },
  profile: { field: 'profilePicture', path: '/api/user/profile-picture', megabytes: 5, done: 'settings.profilePictureUpdated' },
} as const

function useFailureTexts() {
  const { localized } = useI18n()
  return {
    tooLarge: (megabytes: number) =>
      localized(`File size must be less than ${megabytes}MB`, `يجب أن يكون حجم الملف أقل من ${megabytes} ميغابايت`),
    cover: localized('Failed to upload cover photo', 'فشل رفع صورة الغلاف'),
    profile: localized('Failed to upload profile picture', 'فشل رفع الصورة الشخصية'),
  }
}

/** Sends a picture as soon as it is chosen. One chosen meanwhile comes after it, so that the last one stays. */
function usePictureUpload(kind: keyof typeof pictures) {
  const { t } = useI18n()
  const { success, failure } = useSettingsToasts()
  const texts = useFailureTexts()
  const takeUser = useSavedUser()
  const chooser = useRef<HTMLInputElement>(null)
  const { field, path, megabytes, done } = pictures[kind]

  // The steps depend on each other, and a throw in one of them skips the rest: a file over the
  // limit is refused before anything is sent.
  const send = async (file: File) => {
    const data = await readFileAsDataUrl(file, { largest: megabytes * MEGABYTE })
    const answer = await readJsonRecord(await sendApiRequest('POST', path, { [field]: data }))
    await takeUser(answer.user)
  }
  const upload = useApiAction(send, {
    done: success(t(done)),
    // Just a refusal over size names the limit; other errors, from reading or from the server, get
    // the general text of the kind.
    failed: (error) =>
      failure(error instanceof FileRefused && error.reason === 'size' ? texts.tooLarge(megabytes) : texts[kind]),
  })
  const choose = (event: ChangeEvent<HTMLInputElement>) => {
    // Must be read before the value is emptied below, which clears the input's files too. It is
    // undefined when no file was chosen.
    const file = event.target.files?.[0]
    // The same file can be chosen again after a failure.
    event.target.value = ''
    if (file !== undefined) upload.run(file)
  }
  return {
    isSending: upload.isSending,
    // Works once the caller has rendered the input props below, which attach the ref; until then
    // the click does nothing.
    open: () => chooser.current?.click(),
    input: { ref: chooser, type: 'file', accept: 'image/*', hidden: true, onChange: choose } as const,
  }
}

export function ProfilePictures({ user }: { user: User }) {
  const { t } = useI18n()
  const cover = usePictureUpload('cover')
  const picture = usePictureUpload('profile')
  const changeCover = t('settings.changeCover')
  const firstName = user.firstName ?? ''
  // Spreading the name splits it by code points, so a first character made of two UTF-16 units
  // stays whole. ' omar' and '' give 'o', shown as 'O'; two empty names give '', shown as 'U'.
  const letters = [firstName, user.lastName ?? ''].map((name) => [...name.trim()][0] ?? '').join('')

  return (
    <div className="relative pb-12">
      <button
        type="button"
        onClick={cover.open}
        aria-label={changeCover}
        aria-busy={cover.isSending}
        className="group relative block h-36 w-full overflow-hidden bg-muted -outline-offset-2 sm:h-44"
        data-testid="button-cover-photo"
      >
        {user.coverPhoto ? (
          <img src={user.coverPhoto} alt="Cover" loading="lazy" className="size-full object-cover" />
        ) : (
          <ImagePlus className="mx-auto size-8 text-muted-foreground" aria-hidden />
        )}
        <span
          className={cn(
            'absolute inset-0 flex items-center justify-center gap-2 bg-black/55 text-sm font-medium text-white opacity-0 transition-opacity duration-150',
            'group-focus-visible:opacity-100 [@media(hover:hover)]:group-hover:opacity-100',
            cover.isSending && 'opacity-100',
          )}
        >
          {cover.isSending ? (
            <Spinner className="size-6" />
          ) : (
            <>
              <Camera className="size-5" aria-hidden /> {changeCover}
            </>
          )}
        </span>
      </button>
      <input {...cover.input} data-testid="input-cover-photo" />
      <div className="absolute start-4 bottom-0 sm:start-5">
        <Avatar
          src={user.profilePicture}
          name={firstName || 'Profile'}
          letters={letters.toLocaleUpperCase() || 'U'}
          size={96}
          className="border-4 border-card"
        />
        <Button
          size="icon-sm"
          onClick={picture.open}
          loading={picture.isSending}
          aria-label="Upload profile picture"
          className="absolute -end-1 bottom-0 rounded-full border-2 border-card"
          data-testid="button-upload-picture"
        >
          <Camera className="size-4" />
        </Button>
        <input {...picture.input} data-testid="input-profile-picture" />
      </div>
    </div>
  )
}
