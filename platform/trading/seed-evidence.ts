import type { StoredFile } from '../uploads/uploads'
import type { EvidenceRecord } from './trading'

const text = 'BT /F1 12 Tf 20 60 Td (Account statement: no transfer today.) Tj ET'

const statement = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 300 120]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>endobj
4 0 obj<</Length ${text.length}>>stream
${text}
endstream endobj
5 0 obj<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>endobj
trailer<</Root 1 0 R>>
%%EOF
`

/** What the other side of the seeded dispute has handed in. */
export const seededStatement: StoredFile = {
  name: 'account-statement.pdf',
  type: 'application/pdf',
  content: Buffer.from(statement),
}

export const seededEvidence = (createdAt: string): EvidenceRecord => ({
  id: 'e-1',
  uploaderId: 'u-202',
  fileName: seededStatement.name,
  fileUrl: '/uploads/account-statement',
  fileType: seededStatement.type,
  fileSize: seededStatement.content.length,
  description: '',
  evidenceType: 'document',
  isVerified: true,
  createdAt,
})
