import { Shield } from 'lucide-react'
import { both, lastUpdated, type LegalDocument, list, paragraph } from '@/account/legal/legal-document'

export const termsDocument: LegalDocument = {
  icon: Shield,
  title: both('Terms & Conditions', 'الشروط والأحكام'),
  updated: lastUpdated,
  sections: [
    {
      title: both('Introduction', 'مقدمة'),
      blocks: [
        paragraph(
          'Welcome to JEBO ("the platform", "we", "us"). By using the platform you agree to be bound by these terms. Please read them carefully before you start.',
          'مرحبًا بك في JEBO («المنصة» أو «نحن»). باستخدامك للمنصة فإنك توافق على الالتزام بهذه الشروط، لذا نرجو قراءتها بعناية قبل البدء.',
        ),
        paragraph(
          'JEBO is a place to play games and to trade with other users. If you do not agree with these terms, please do not use the platform.',
          'JEBO مكان للعب وللتداول بين المستخدمين. إذا كنت لا توافق على هذه الشروط فنرجو عدم استخدام المنصة.',
        ),
      ],
    },
    {
      title: both('Eligibility', 'الأهلية'),
      blocks: [
        list(
          both('You must be at least 18 years old.', 'يجب ألا يقل عمرك عن 18 عامًا.'),
          both(
            'You must be legally allowed to take part in gaming and trading under the law of your country.',
            'يجب أن يسمح لك قانون بلدك بالمشاركة في الألعاب والتداول.',
          ),
          both(
            'It is your own duty to make sure that your use of the platform breaks no local or international law.',
            'تقع عليك مسؤولية التأكد من أن استخدامك للمنصة لا يخالف أي قانون محلي أو دولي.',
          ),
          both('Each user may hold one account only.', 'يحق لكل مستخدم امتلاك حساب واحد فقط.'),
        ),
      ],
    },
    {
      title: both('User Account', 'حساب المستخدم'),
      blocks: [
        list(
          both('Keep your account ID and your password confidential.', 'حافظ على سرية رقم حسابك وكلمة مرورك.'),
          both(
            'You are responsible for everything that is done under your account.',
            'أنت مسؤول عن كل ما يجري من خلال حسابك.',
          ),
          both(
            'Report any unauthorised use of your account to us at once.',
            'أبلغنا فورًا بأي استخدام غير مصرح به لحسابك.',
          ),
          both(
            'We may suspend or close accounts that break these terms.',
            'يجوز لنا إيقاف الحسابات التي تخالف هذه الشروط أو إغلاقها.',
          ),
          both(
            'The data you register with must be true and accurate.',
            'يجب أن تكون بيانات التسجيل صحيحة ودقيقة.',
          ),
        ),
      ],
    },
    {
      title: both('Games and Competitions', 'الألعاب والمنافسات'),
      blocks: [
        list(
          both(
            'The platform offers chess, backgammon, domino, baloot, tarneeb and other games.',
            'تقدم المنصة الشطرنج والطاولة والدومينو والبلوت والطرنيب وألعابًا أخرى.',
          ),
          both(
            'Wagers are placed with virtual or real balance, depending on the settings of the match.',
            'تكون الرهانات برصيد افتراضي أو حقيقي وفق إعدادات المباراة.',
          ),
          both(
            'Cheating software and outside help during a match are forbidden.',
            'يُمنع استخدام برامج الغش أو الاستعانة بأي مساعدة خارجية أثناء المباراة.',
          ),
          both(
            'Match fixing and collusion between players are forbidden.',
            'يُمنع التلاعب بنتائج المباريات والتواطؤ بين اللاعبين.',
          ),
          both(
            'We may cancel a match or a tournament that is suspected of cheating.',
            'يجوز لنا إلغاء أي مباراة أو بطولة يُشتبه في وجود غش فيها.',
          ),
          both(
            'Results are final once they are confirmed. They can be disputed only through the complaints system.',
            'تصبح النتائج نهائية بعد تأكيدها، ولا يمكن الاعتراض عليها إلا عبر نظام الشكاوى.',
          ),
        ),
      ],
    },
    {
      title: both('Financial Transactions and Wallet', 'المعاملات المالية والمحفظة'),
      blocks: [
        list(
          both('Your balance is held in a digital wallet.', 'يُحفظ رصيدك في محفظة رقمية.'),
          both('Every deposit and withdrawal is reviewed and verified.', 'تخضع جميع عمليات الإيداع والسحب للمراجعة والتحقق.'),
          both('Suspicious balances may be frozen.', 'يجوز تجميد الأرصدة المشبوهة.'),
          both(
            'Fees, if there are any, are shown before you confirm a transaction.',
            'تُعرض الرسوم، إن وجدت، قبل تأكيد المعاملة.',
          ),
          both('Taxes on your earnings are your own responsibility.', 'أنت المسؤول عن الضرائب المستحقة على أرباحك.'),
          both(
            'We are not liable for losses from price changes or from trading errors.',
            'لا نتحمل مسؤولية الخسائر الناتجة عن تغير الأسعار أو أخطاء التداول.',
          ),
        ),
      ],
    },
    {
      title: both('Peer-to-Peer (P2P) Trading', 'التداول بين المستخدمين (P2P)'),
      blocks: [
        list(
          both(
            'Trades take place directly between users. The platform only provides the infrastructure and the mediation.',
            'تتم الصفقات مباشرة بين المستخدمين، ويقتصر دور المنصة على توفير البنية والوساطة.',
          ),
          both(
            'Verify the other party and the details of the trade yourself before you go on.',
            'تحقق بنفسك من الطرف الآخر ومن تفاصيل الصفقة قبل المتابعة.',
          ),
          both('Disputes go through the internal dispute system.', 'تُحل النزاعات عبر نظام النزاعات الداخلي.'),
          both(
            'Money laundering and any other illegal use are forbidden.',
            'يُمنع غسل الأموال وأي استخدام آخر غير قانوني.',
          ),
          both(
            'We may cancel suspicious trades and freeze the accounts involved.',
            'يجوز لنا إلغاء الصفقات المشبوهة وتجميد الحسابات المرتبطة بها.',
          ),
        ),
      ],
    },
    {
      title: both('Prohibited Conduct', 'السلوك المحظور'),
      blocks: [
        list(
          both('Cheating, or manipulating games or results.', 'الغش أو التلاعب بالألعاب أو بنتائجها.'),
          both('Abusive language, threats or harassment.', 'الإساءة اللفظية أو التهديد أو المضايقة.'),
          both('Impersonating another user or an administrator.', 'انتحال شخصية مستخدم آخر أو أحد المشرفين.'),
          both('Hacking the platform or exploiting its weaknesses.', 'اختراق المنصة أو استغلال ثغراتها.'),
          both('Creating multiple or fake accounts.', 'إنشاء حسابات متعددة أو وهمية.'),
          both('Any illegal activity.', 'أي نشاط غير قانوني.'),
          both('Publishing inappropriate content.', 'نشر محتوى غير لائق.'),
          both('Sharing the credentials of your account.', 'مشاركة بيانات الدخول إلى حسابك.'),
        ),
      ],
    },
    {
      title: both('Referrals and Rewards', 'الإحالات والمكافآت'),
      blocks: [
        list(
          both('You can invite friends with your referral code.', 'يمكنك دعوة أصدقائك برمز الإحالة الخاص بك.'),
          both(
            'Rewards follow the announced conditions, which may change.',
            'تخضع المكافآت للشروط المعلنة، وهي قابلة للتغيير.',
          ),
          both(
            'Abusing referrals through fake accounts is forbidden.',
            'يُمنع استغلال نظام الإحالة عبر حسابات وهمية.',
          ),
          both('Rewards may be revoked in case of abuse.', 'يجوز إلغاء المكافآت عند إساءة الاستخدام.'),
        ),
      ],
    },
    {
      title: both('Intellectual Property', 'الملكية الفكرية'),
      blocks: [
        paragraph(
          'All content, designs, software and trademarks of the platform belong to its operator or are licensed to it. Nothing may be copied, distributed or modified without prior written permission.',
          'جميع محتويات المنصة وتصاميمها وبرمجياتها وعلاماتها التجارية مملوكة للجهة المشغّلة أو مرخّصة لها، ولا يجوز نسخها أو توزيعها أو تعديلها دون إذن كتابي مسبق.',
        ),
      ],
    },
    {
      title: both('Disclaimer', 'إخلاء المسؤولية'),
      blocks: [
        list(
          both(
            'The platform is provided without warranties of any kind, stated or implied.',
            'تُقدَّم المنصة دون أي ضمانات، صريحة كانت أو ضمنية.',
          ),
          both(
            'We do not promise that the service is uninterrupted or free of errors.',
            'لا نضمن أن تكون الخدمة متواصلة أو خالية من الأخطاء.',
          ),
          both('We are not liable for financial losses.', 'لا نتحمل مسؤولية الخسائر المالية.'),
          both('You use the platform at your own risk.', 'استخدامك للمنصة يكون على مسؤوليتك الخاصة.'),
          both(
            'We are not responsible for content that users create.',
            'لسنا مسؤولين عن المحتوى الذي ينشئه المستخدمون.',
          ),
        ),
      ],
    },
    {
      title: both('Changes to the Terms', 'تعديل الشروط'),
      blocks: [
        paragraph(
          'We may change these terms at any time. Material changes are announced through the platform or by e-mail. If you go on using the platform after a change, you accept the new terms.',
          'يجوز لنا تعديل هذه الشروط في أي وقت، ونعلن عن التغييرات الجوهرية عبر المنصة أو البريد الإلكتروني. ويُعد استمرارك في استخدام المنصة بعد التعديل قبولًا للشروط الجديدة.',
        ),
      ],
    },
    {
      title: both('Account Termination', 'إنهاء الحساب'),
      blocks: [
        list(
          both(
            'You can have your account closed at any time by asking support.',
            'يمكنك طلب إغلاق حسابك في أي وقت عبر الدعم.',
          ),
          both(
            'An account that breaks these terms may be closed at once.',
            'يجوز إغلاق الحساب فورًا عند مخالفة هذه الشروط.',
          ),
          both(
            "Any remaining balance is handled under the operator's policy.",
            'يُعامل الرصيد المتبقي وفق سياسة الجهة المشغّلة.',
          ),
        ),
      ],
    },
    {
      title: both('Governing Law', 'القانون الحاكم'),
      blocks: [
        paragraph(
          'These terms are governed by the applicable laws. Disputes that cannot be settled amicably go to arbitration or to the competent courts.',
          'تخضع هذه الشروط للقوانين المعمول بها، وتُحال النزاعات التي يتعذر حلها وديًا إلى التحكيم أو المحاكم المختصة.',
        ),
      ],
    },
    {
      title: both('Contact Us', 'تواصل معنا'),
      blocks: [
        paragraph(
          'If you have questions about these terms, write to us through the support system in the app or through the other available support channels.',
          'إذا كانت لديك أسئلة حول هذه الشروط فراسلنا عبر نظام الدعم داخل التطبيق أو عبر قنوات الدعم الأخرى المتاحة.',
        ),
      ],
    },
  ],
}
