import { englishCatalogue } from '@/core/translation/english'
import { addEnglishTexts } from '@/core/translation/english-texts'

// A frame that imports this module has every text but those that pages bring along.
addEnglishTexts(englishCatalogue)
