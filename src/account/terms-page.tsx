import { LegalPageFrame } from '@/account/legal/legal-page-frame'
import { termsDocument } from '@/account/legal/terms-document'

export default function TermsPage() {
  return <LegalPageFrame document={termsDocument} />
}
