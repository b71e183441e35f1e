import { englishCatalogue } from '@/core/translation/english'
import { addEnglishTexts } from '@/core/translation/english-texts'

// The build leaves here only what the pages of this folder alone say, and takes it out of the frame that every start loads.
addEnglishTexts(englishCatalogue)
