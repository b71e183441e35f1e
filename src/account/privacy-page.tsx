/*
 * Shows the privacy document inside the frame for legal pages.
 */
import { LegalPageFrame } from '@/account/legal/legal-page-frame'
import { privacyDocument } from '@/account/legal/privacy-document'

export default function PrivacyPage() {
  return <LegalPageFrame document={privacyDocument} />
}
