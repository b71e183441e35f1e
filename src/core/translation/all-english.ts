import { englishCatalogue } from '@/core/translation/english'
import { setEnglishTexts } from '@/core/translation/english-texts'

// A frame that imports this module has every text.
setEnglishTexts(englishCatalogue)
