export { type HeldText, holdTexts, isOutdated } from './heldTexts';
export { textScreenNames, trackText } from './trackText';
