/*
 * Shows one badge as a list item with its disc, names, state, limits and points, plus buttons to
 * edit or delete it. It holds no state and sends no requests: the record comes in through props,
 * and both buttons call back to the parent, which decides what happens. Texts are chosen by
 * language before the markup is built.
 */
import { categoryLook } from '@/admin/access-finance/badges/badge-categories'
import { BadgeDisc } from '@/admin/access-finance/badges/badge-disc'
import { type TrustBadge, formatBadgeLimit } from '@/admin/access-finance/badges/badge-records'
import { EditAndDelete } from '@/admin/shared/edit-and-delete'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'

interface BadgeCardProps {
  badge: TrustBadge
  onEdit: () => void
  onDelete: () => void
}

/**
 * Renders a list item, so the parent has to place it inside a list element.
 */
export function BadgeCard({ badge, onEdit, onDelete }: BadgeCardProps) {
  const { localized } = useI18n()
  const { id, level, isActive, points, grantsP2pPrivileges } = badge
  // Returns a look for unknown categories too, so the icon and text below can be used without a
  // check.
  const category = categoryLook(badge.category)
  // Used for the heading and also handed to the edit and delete buttons, so both speak of the
  // badge by the same name.
  const name = localized(badge.name, badge.nameAr)
  const description = localized(badge.description, badge.descriptionAr)
  // The disc gets the whole badge spread into it but reads just the colour, picture and icon name.
  // An empty description gives way to a fixed text. The automatic top margin on the limits pushes
  // them to the bottom, so they line up across cards of equal height.
  return (
    <li className="flex flex-col gap-3 rounded-lg border bg-card p-4 text-sm" data-testid={`card-badge-${id}`}>
      <div className="flex items-start gap-3">
        <BadgeDisc {...badge} />
        <div className="flex min-w-0 flex-1 flex-col gap-1.5">
          <h3 dir="auto" className="font-semibold wrap-anywhere">
            {name}
          </h3>
          <div className="flex flex-wrap gap-1.5">
            <Badge variant="outline">
              <category.icon aria-hidden /> {localized(category.text, category.textAr)}
            </Badge>
            <Badge variant="secondary">L{level}</Badge>
            <Badge variant={isActive ? 'success' : 'secondary'}>
              {isActive ? localized('Active', 'نشط') : localized('Inactive', 'غير نشط')}
            </Badge>
          </div>
        </div>
        <div className="-me-2 -mt-2">
          <EditAndDelete name={name} testId={`badge-${id}`} onEdit={onEdit} onDelete={onDelete} />
        </div>
      </div>
      <p dir="auto" className="line-clamp-2 text-muted-foreground">
        {description || localized('No description', 'لا يوجد وصف')}
      </p>
      <dl className="mt-auto grid grid-cols-2 gap-2">
        <Limit label="P2P" limit={badge.p2pMonthlyLimit} />
        <Limit label="Challenge" limit={badge.challengeMaxAmount} />
      </dl>
      <p className="flex flex-wrap justify-between gap-2 text-xs text-muted-foreground">
        <span>
          {points} {localized('points', 'نقطة')}
        </span>
        <span>
          {grantsP2pPrivileges ? localized('P2P Privileges', 'صلاحيات P2P') : localized('No privilege boost', 'بدون صلاحيات')}
        </span>
      </p>
    </li>
  )
}

/**
 * A null limit is passed on as it is, and formatBadgeLimit decides how that reads. The bdi element
 * keeps the amount in its own direction inside Arabic text.
 */
function Limit({ label, limit }: { label: string; limit: number | null }) {
  return (
    <div className="rounded-md bg-muted px-3 py-2">
      <dt className="text-xs text-muted-foreground">{label}</dt>
      <dd className="tabular font-medium">
        <bdi>{formatBadgeLimit(limit)}</bdi>
      </dd>
    </div>
  )
}
