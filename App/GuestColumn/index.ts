export { handleVxGuestData } from './VxGuest';
export { VxGuestListItem } from './VxGuestListItem';
