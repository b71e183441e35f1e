import { useI18n } from '@/core/translation/i18n-provider'
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from '@/kit/accordion'

type Said = readonly [text: string, textAr: string]
type Topic = { title: Said; lines: readonly Said[] }

export const setupTopics: readonly Topic[] = [
  {
    title: ['Admin vs .env', 'Admin مقابل .env'],
    lines: [
      [
        'Source precedence is configurable per provider: ENV-first or Admin-first.',
        'الأولوية قابلة للتحديد لكل مزود: ENV أولاً أو الأدمن أولاً.',
      ],
      [
        'If .env and Admin values differ, conflict diagnostics explain why and which source is currently active.',
        'عند اختلاف القيم بين .env ولوحة الأدمن ستظهر تفاصيل التعارض والسبب والمصدر الفعلي المستخدم.',
      ],
    ],
  },
  {
    title: ['OTP Stability', 'استقرار OTP'],
    lines: [
      [
        'Enable OTP only after required provider fields are set and keep expiry between 60 and 600 seconds.',
        'فعّل OTP فقط بعد إدخال الحقول المطلوبة لكل مزود، وتحقق أن مدة الصلاحية بين 60 و 600 ثانية.',
      ],
      [
        'Use Verify now inside platform settings to confirm readiness before enabling.',
        'استخدم زر تحقق الآن داخل إعدادات المنصة لتأكيد الجاهزية قبل التفعيل.',
      ],
    ],
  },
]

export const flowTopics: readonly Topic[] = [
  {
    title: ['Login Flow (Web + App)', 'تدفق تسجيل الدخول (ويب + تطبيق)'],
    lines: [
      [
        'Web: clicking Google icon opens OAuth popup, confirms login, then returns automatically.',
        'الويب: الضغط على أيقونة Google يفتح نافذة منبثقة OAuth ثم يتم التأكيد والعودة تلقائيا.',
      ],
      [
        'App: system browser is used, then it returns via /auth/callback to complete secure sign-in.',
        'التطبيق: يتم فتح متصفح النظام ثم العودة عبر /auth/callback لإكمال تسجيل الدخول بشكل آمن.',
      ],
    ],
  },
  {
    title: ['Admin vs .env Policy', 'سياسة Admin مقابل .env'],
    lines: [
      [
        'Precedence is configurable per provider: ENV-first or Admin-first.',
        'الأولوية قابلة للتغيير لكل منصة: ENV أولاً أو الأدمن أولاً.',
      ],
      [
        'When ENV and Admin values differ, conflict diagnostics will explain why and which source is active.',
        'عند وجود قيم مختلفة بين المصدرين ستظهر تحذيرات تعارض مع السبب والمصدر الفعلي المستخدم.',
      ],
    ],
  },
]

/** Explanations that fold away. */
export function Guide({ topics }: { topics: readonly Topic[] }) {
  const { localized } = useI18n()
  return (
    <Accordion>
      {topics.map(({ title, lines }) => (
        <AccordionItem key={title[0]} value={title[0]}>
          <AccordionTrigger>{localized(...title)}</AccordionTrigger>
          <AccordionContent className="flex flex-col gap-2">
            {lines.map((line) => (
              <p key={line[0]}>{localized(...line)}</p>
            ))}
          </AccordionContent>
        </AccordionItem>
      ))}
    </Accordion>
  )
}
