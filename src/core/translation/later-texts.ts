import { addEnglishTexts } from '@/core/translation/english-texts'

// The build takes the texts that no start shows out of the English catalogue and puts them here. Every module that names
// one of them imports this file then, so that they are there before it is drawn.
addEnglishTexts({})
