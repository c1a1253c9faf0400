export { handleVxGuestData, readVxGuest, type VxGuest } from './VxGuest';
export { VxGuestListItem } from './VxGuestListItem';
