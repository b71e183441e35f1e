import { Award, Coins, Flame, Gamepad2, type LucideIcon, Medal, Sparkles } from 'lucide-react'
import type { PlayerStats } from '@/competition/player-records'
import { type Achievement, type AchievementCategory, ACHIEVEMENTS, achievementState } from '@/competition/profile/achievements'
import { useI18n } from '@/core/translation/i18n-provider'
import { Badge } from '@/kit/badge'
import { cn } from '@/kit/cn'
import { IconTile } from '@/kit/icon-tile'
import { Section } from '@/kit/page'
import { Progress } from '@/kit/progress'
import { tints } from '@/kit/tints'

const categories: { key: AchievementCategory; name: string; nameAr: string; icon: LucideIcon }[] = [
  { key: 'general', name: 'General', nameAr: 'عام', icon: Medal },
  { key: 'streak', name: 'Streaks', nameAr: 'السلاسل', icon: Flame },
  { key: 'mastery', name: 'Game Mastery', nameAr: 'إتقان الألعاب', icon: Gamepad2 },
  { key: 'wealth', name: 'Wealth & Status', nameAr: 'الثروة والمكانة', icon: Coins },
]

export function AchievementsPanel({ stats }: { stats: PlayerStats }) {
  const { t, localized } = useI18n()
  const unlocked = ACHIEVEMENTS.filter((achievement) => achievementState(achievement, stats).isUnlocked).length
  return (
    <div className="flex flex-col gap-6">
      <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
        <h2 className="flex items-center gap-2 text-base font-semibold">
          <Award className="size-5 text-muted-foreground" aria-hidden />
          {t('profile.achievements')}
        </h2>
        <div className="flex items-center gap-3">
          <Badge variant="secondary" dir="ltr" className="font-mono" data-testid="badge-achievements">
            {unlocked}/{ACHIEVEMENTS.length}
          </Badge>
          <Progress value={(unlocked / ACHIEVEMENTS.length) * 100} label={t('profile.achievements')} className="w-24" />
        </div>
      </div>
      {categories.map(({ key, name, nameAr, icon: Icon }) => (
        <Section
          key={key}
          title={
            <span className="flex items-center gap-2 text-sm">
              <Icon className="size-4 text-muted-foreground" aria-hidden />
              {localized(name, nameAr)}
            </span>
          }
        >
          <div className="grid gap-3 md:grid-cols-2">
            {ACHIEVEMENTS.filter(({ category }) => category === key).map((achievement) => (
              <AchievementTile key={achievement.id} achievement={achievement} stats={stats} />
            ))}
          </div>
        </Section>
      ))}
    </div>
  )
}

function AchievementTile({ achievement, stats }: { achievement: Achievement; stats: PlayerStats }) {
  const { localized } = useI18n()
  const { id, icon: Icon, tint, tiers } = achievement
  const { currentValue, currentTier, isUnlocked, isMaxTier, nextThreshold, progress, named } = achievementState(achievement, stats)
  const label = named ? localized(named.label, named.labelAr) : ''
  return (
    <div
      className={cn('flex items-center gap-3 rounded-lg border p-4', isUnlocked ? cn('bg-card', tints[tint].border) : 'bg-muted')}
      data-testid={`achievement-${id}`}
    >
      <IconTile className={isUnlocked ? tints[tint].soft : 'text-muted-foreground opacity-60'}>
        <Icon className="size-5" />
      </IconTile>
      <div className="flex min-w-0 flex-1 flex-col gap-1.5">
        <div className="flex items-center gap-2">
          <span className={cn('min-w-0 text-sm font-medium wrap-anywhere', !isUnlocked && 'text-muted-foreground')}>{label}</span>
          {isMaxTier && <Sparkles className={cn('size-4 shrink-0', tints.amber.text)} aria-hidden />}
          {isUnlocked && !isMaxTier && (
            <Badge variant="secondary" dir="ltr" className="ms-auto h-5 px-2">
              {currentTier + 1}/{tiers.length}
            </Badge>
          )}
        </div>
        {isMaxTier ? (
          <p className="text-xs text-muted-foreground">⭐ {localized('MAX', 'الحد الأقصى')}</p>
        ) : (
          <>
            <Progress value={progress} label={label} className="h-1.5" />
            <div className="tabular flex justify-between text-xs text-muted-foreground">
              <span>{Math.round(currentValue)}</span>
              <span>{nextThreshold}</span>
            </div>
          </>
        )}
      </div>
    </div>
  )
}
