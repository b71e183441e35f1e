import { Lock } from 'lucide-react'
import { both, lastUpdated, type LegalDocument, list, paragraph } from '@/account/legal/legal-document'

export const privacyDocument: LegalDocument = {
  icon: Lock,
  title: both('Privacy Policy', 'سياسة الخصوصية'),
  updated: lastUpdated,
  sections: [
    {
      title: both('Introduction', 'مقدمة'),
      blocks: [
        paragraph(
          'JEBO protects your privacy and your personal data. This policy explains how we collect, use, protect and share information. By using the platform you consent to these practices.',
          'تحمي JEBO خصوصيتك وبياناتك الشخصية. توضح هذه السياسة كيف نجمع المعلومات ونستخدمها ونحميها ونشاركها. وباستخدامك للمنصة فإنك توافق على هذه الممارسات.',
        ),
      ],
    },
    {
      title: both('Data We Collect', 'البيانات التي نجمعها'),
      blocks: [
        {
          kind: 'list',
          heading: both('a) Data you provide', 'أ) بيانات تقدمها أنت'),
          items: [
            both(
              'Registration data: nickname, phone number, e-mail address and password, which is stored encrypted.',
              'بيانات التسجيل: الاسم المستعار ورقم الهاتف والبريد الإلكتروني وكلمة المرور التي تُخزَّن مشفرة.',
            ),
            both(
              'Profile data: your avatar and optional personal details.',
              'بيانات الملف الشخصي: الصورة والتفاصيل الشخصية الاختيارية.',
            ),
            both(
              'Transaction data: the history of your deposits, withdrawals and P2P trades.',
              'بيانات المعاملات: سجل الإيداعات والسحوبات وصفقات P2P.',
            ),
            both('Messages: chats in the app and disputes.', 'الرسائل: المحادثات داخل التطبيق والنزاعات.'),
          ],
        },
        {
          kind: 'list',
          heading: both('b) Data collected automatically', 'ب) بيانات تُجمع تلقائيًا'),
          items: [
            both(
              'Device information: browser type, operating system and device identifier.',
              'معلومات الجهاز: نوع المتصفح ونظام التشغيل ومعرّف الجهاز.',
            ),
            both(
              'Usage data: pages visited, games played and time spent.',
              'بيانات الاستخدام: الصفحات التي تزورها والألعاب التي تلعبها والوقت الذي تقضيه.',
            ),
            both('Your IP address and approximate location.', 'عنوان IP والموقع التقريبي.'),
            both('Cookies and session identifiers.', 'ملفات تعريف الارتباط ومعرّفات الجلسة.'),
            both('Performance logs and technical errors.', 'سجلات الأداء والأخطاء التقنية.'),
          ],
        },
      ],
    },
    {
      title: both('How We Use Your Data', 'كيف نستخدم بياناتك'),
      blocks: [
        list(
          both('To provide, maintain and improve our services.', 'تقديم خدماتنا وصيانتها وتحسينها.'),
          both('To process financial transactions and run your wallet.', 'معالجة المعاملات المالية وإدارة محفظتك.'),
          both('To verify identities and prevent fraud.', 'التحقق من الهوية ومنع الاحتيال.'),
          both('To run games, competitions and tournaments.', 'تشغيل الألعاب والمنافسات والبطولات.'),
          both(
            'To contact you about your account and about updates of the service.',
            'التواصل معك بشأن حسابك وتحديثات الخدمة.',
          ),
          both(
            'To send platform notifications, such as game results and trade updates.',
            'إرسال إشعارات المنصة، مثل نتائج الألعاب وتحديثات الصفقات.',
          ),
          both('To improve your experience by analysing usage patterns.', 'تحسين تجربتك من خلال تحليل أنماط الاستخدام.'),
          both('To prevent abuse and keep the platform secure.', 'منع إساءة الاستخدام والحفاظ على أمن المنصة.'),
          both('To comply with legal and regulatory duties.', 'الالتزام بالمتطلبات القانونية والتنظيمية.'),
        ),
      ],
    },
    {
      title: both('Data Protection and Security', 'حماية البيانات وأمنها'),
      blocks: [
        list(
          both('Passwords are hashed with a strong algorithm (bcrypt).', 'تُشفَّر كلمات المرور بخوارزمية قوية (bcrypt).'),
          both('All traffic is encrypted over HTTPS/TLS.', 'يُشفَّر كل الاتصال عبر HTTPS/TLS.'),
          both(
            'We protect the platform against SQL injection and cross-site scripting (XSS).',
            'نحمي المنصة من حقن SQL وهجمات البرمجة عبر المواقع (XSS).',
          ),
          both('Rate limits hold off brute-force attacks.', 'تحدّ قيود معدل الطلبات من هجمات التخمين.'),
          both(
            'We monitor suspicious activity and unauthorised access.',
            'نراقب الأنشطة المشبوهة ومحاولات الوصول غير المصرح به.',
          ),
          both('Only authorised staff can see personal data.', 'لا يطّلع على البيانات الشخصية إلا الموظفون المخوّلون.'),
        ),
      ],
    },
    {
      title: both('Data Sharing', 'مشاركة البيانات'),
      blocks: [
        paragraph(
          'We never sell your personal data. We may share it in these cases:',
          'لا نبيع بياناتك الشخصية أبدًا، وقد نشاركها في الحالات التالية:',
        ),
        list(
          both('With payment service providers.', 'مع مزودي خدمات الدفع.'),
          both('With law enforcement, under a court order.', 'مع جهات إنفاذ القانون بموجب أمر قضائي.'),
          both("To protect our rights or our users' safety.", 'لحماية حقوقنا أو سلامة مستخدمينا.'),
          both('With the other party of a P2P trade (limited information only).', 'مع الطرف الآخر في صفقة P2P (معلومات محدودة فقط).'),
          both('In a merger or an acquisition (with prior notice).', 'عند الاندماج أو الاستحواذ (مع إشعار مسبق).'),
        ),
      ],
    },
    {
      title: both('Cookies', 'ملفات تعريف الارتباط'),
      blocks: [
        list(
          both('Essential cookies keep you signed in.', 'ملفات أساسية لتسجيل الدخول والجلسة.'),
          both('Analytical cookies help us understand how the platform is used.', 'ملفات تحليلية لفهم طريقة استخدام المنصة.'),
          both('You manage cookies in the settings of your browser.', 'يمكنك إدارة هذه الملفات من إعدادات متصفحك.'),
          both(
            'Turning some cookies off may affect how the platform works.',
            'قد يؤثر تعطيل بعض الملفات في وظائف المنصة.',
          ),
        ),
      ],
    },
    {
      title: both('Your Rights', 'حقوقك'),
      blocks: [
        paragraph('You have the right to:', 'لك الحق في:'),
        list(
          { label: both('Access:', 'الوصول:'), text: both('get a copy of your data.', 'الحصول على نسخة من بياناتك.') },
          { label: both('Rectification:', 'التصحيح:'), text: both('have inaccurate data corrected.', 'تصحيح البيانات غير الدقيقة.') },
          {
            label: both('Erasure:', 'الحذف:'),
            text: both('have your data deleted, subject to legal requirements.', 'حذف بياناتك وفق المتطلبات القانونية.'),
          },
          {
            label: both('Objection:', 'الاعتراض:'),
            text: both('object to processing for certain purposes.', 'الاعتراض على معالجة بياناتك لأغراض معينة.'),
          },
          {
            label: both('Portability:', 'النقل:'),
            text: both('receive your data in a readable format.', 'استلام بياناتك بصيغة قابلة للقراءة.'),
          },
        ),
        paragraph(
          'To exercise these rights, write to us through the support system.',
          'لممارسة هذه الحقوق راسلنا عبر نظام الدعم.',
        ),
      ],
    },
    {
      title: both('Data Retention', 'الاحتفاظ بالبيانات'),
      blocks: [
        list(
          both('Account data: as long as your account is active.', 'بيانات الحساب: طوال مدة نشاط حسابك.'),
          both('Financial records: for the period that the law requires.', 'السجلات المالية: للمدة التي يفرضها القانون.'),
          both(
            'After you delete your account we keep some data for the period that the law requires.',
            'بعد حذف حسابك نحتفظ ببعض البيانات للمدة التي يفرضها القانون.',
          ),
          both('Security logs: for at least 12 months.', 'سجلات الأمان: لمدة 12 شهرًا على الأقل.'),
        ),
      ],
    },
    {
      title: both("Children's Privacy", 'خصوصية الأطفال'),
      blocks: [
        paragraph(
          "The platform is not meant for anyone under 18, and we do not knowingly collect children's data. If we find that an account belongs to someone under 18, we delete it at once and contact the guardian where possible.",
          'المنصة غير موجهة لمن هم دون 18 عامًا، ولا نجمع بيانات الأطفال عن علم. إذا تبيّن لنا أن حسابًا يعود لشخص دون 18 عامًا فإننا نحذفه فورًا ونتواصل مع ولي الأمر إن أمكن.',
        ),
      ],
    },
    {
      title: both('Outside Services', 'الخدمات الخارجية'),
      blocks: [
        list(
          both('The platform may link to outside sites and services.', 'قد تتضمن المنصة روابط لمواقع وخدمات خارجية.'),
          both('We are not responsible for their privacy policies.', 'لسنا مسؤولين عن سياسات الخصوصية الخاصة بها.'),
          both('We advise you to read them.', 'ننصحك بقراءة تلك السياسات.'),
        ),
      ],
    },
    {
      title: both('Notifications', 'الإشعارات'),
      blocks: [
        paragraph(
          'We send notifications in the app and, when you have enabled them, push notifications about game results, trade updates and important activity. You control them on the Settings page.',
          'نرسل إشعارات داخل التطبيق، وإشعارات فورية عند تفعيلها، حول نتائج الألعاب وتحديثات الصفقات والأنشطة المهمة. ويمكنك التحكم بها من صفحة الإعدادات.',
        ),
      ],
    },
    {
      title: both('Changes to This Policy', 'تعديل السياسة'),
      blocks: [
        paragraph(
          'We may change this policy at any time and announce material changes through the platform. Please review it from time to time. If you go on using the platform, you accept the changes.',
          'يجوز لنا تعديل هذه السياسة في أي وقت، ونعلن عن التغييرات الجوهرية عبر المنصة. نرجو مراجعتها من حين إلى آخر، ويُعد استمرارك في الاستخدام قبولًا للتغييرات.',
        ),
      ],
    },
    {
      title: both('Contact Us', 'تواصل معنا'),
      blocks: [
        paragraph(
          'If you have questions or concerns about your privacy, write to us through the support system in the app.',
          'إذا كانت لديك أسئلة أو مخاوف بشأن خصوصيتك فراسلنا عبر نظام الدعم داخل التطبيق.',
        ),
      ],
    },
  ],
}
