export { type HeldText, holdTexts } from './heldTexts';
export { textScreenNames, trackText } from './trackText';
