import { Check, TriangleAlert } from 'lucide-react'
import { integrationTypes } from '@/admin/games-promotions/external-games/external-game-reads'
import { Area, type Fields, Pair, Text } from '@/admin/games-promotions/external-games/field-rows'
import { cn } from '@/kit/cn'
import { IconSlot } from '@/kit/icon-slot'
import { Notice } from '@/kit/notice'

const htmlSkeleton = '<!DOCTYPE html>\n<html>\n  <head>...</head>\n  <body>...</body>\n</html>'

/** How a hosted game gets here, and where its files come from. */
export function IntegrationFields(fields: Fields) {
  const { integrationType } = fields.values
  return (
    <>
      <fieldset className="flex flex-col gap-2">
        <legend className="text-sm font-medium">Integration Type *</legend>
        <p className="text-xs text-muted-foreground">Choose how this game connects to JEBO</p>
        <div className="grid gap-2 sm:grid-cols-2">
          {Object.entries(integrationTypes).map(([type, { label, text, icon }]) => (
            <button
              key={type}
              type="button"
              aria-pressed={integrationType === type}
              onClick={() => fields.change({ integrationType: type })}
              className={cn(
                'flex min-h-14 items-center gap-3 rounded-md border px-3 py-2 text-start text-sm [&_svg]:size-5 [&_svg]:shrink-0',
                integrationType === type ? 'border-primary bg-primary/10' : 'hover:bg-muted',
              )}
            >
              <IconSlot icon={icon} />
              <span className="min-w-0 flex-1">
                <span className="block font-medium">{label}</span>
                <span className="block text-xs text-muted-foreground">{text}</span>
              </span>
              {integrationType === type && <Check className="text-primary-text" aria-hidden />}
            </button>
          ))}
        </div>
      </fieldset>
      <SourceFields {...fields} />
      <Text
        {...fields}
        name="sandboxPermissions"
        label="Sandbox Permissions"
        hint="iframe sandbox attributes. Default: allow-scripts allow-same-origin"
      />
    </>
  )
}

function SourceFields(fields: Fields) {
  const entryFile = <Text {...fields} name="entryFile" label="Entry File" placeholder="index.html" />
  switch (fields.values.integrationType) {
    case 'zip_upload':
      return (
        <>
          <p className="rounded-md border border-dashed p-4 text-sm text-muted-foreground">
            After creating the game, use the <strong className="text-foreground">Upload ZIP</strong> button in the table to upload
            game files.
          </p>
          {entryFile}
        </>
      )
    case 'html_embed':
      return (
        <Area
          {...fields}
          name="htmlContent"
          label="HTML Content *"
          rows={12}
          dir="ltr"
          className="font-mono text-sm"
          placeholder={htmlSkeleton}
          hint="Paste complete HTML with embedded JS/CSS. Max 2MB."
        />
      )
    case 'git_repo':
      return (
        <>
          <Text
            {...fields}
            name="gitRepoUrl"
            label="Git Repository URL *"
            placeholder="https://git.example.com/studio/game.git"
          />
          <Pair>
            <Text {...fields} name="gitBranch" label="Branch" placeholder="main" />
            {entryFile}
          </Pair>
        </>
      )
    case 'api_bridge':
      return (
        <>
          <Notice tone="warning" icon={TriangleAlert}>
            API Bridge requires the game server to implement JEBO API callbacks. See SDK docs for details.
          </Notice>
          <Text {...fields} name="apiEndpoint" label="API Endpoint *" placeholder="https://api.example.com/jebo/callback" />
          <Text
            {...fields}
            name="apiSecret"
            type="password"
            // A browser fills in the password of whoever is signed in where it isn't told that this is another one.
            autoComplete="new-password"
            label="API Secret Key *"
            placeholder="your-secret-key"
          />
          <Text {...fields} name="externalUrl" label="Game Frontend URL" placeholder="https://games.example.com/play" />
        </>
      )
    default:
      return (
        <Text
          {...fields}
          name="externalUrl"
          label="Game URL *"
          placeholder="https://games.example.com/my-game/"
          hint="Full URL to the game entry point"
        />
      )
  }
}
