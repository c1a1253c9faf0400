import { fields, id, number, optional, type Parser, text } from '@/Backend/parsers';
import { os } from '@/Platform/os';
import { ListItemType } from './constants';
import type { ListEntry } from './entries';

const optionalText = optional(text, '');

/** Parses a blogger's post in a list. Lists don't contain the text of a post, see `VxGuestDetail`. */
export const parseVxGuest = fields({
  id,
  title: optionalText,
  userId: optionalText,
  userName: optionalText,
  userImg: optionalText,
  userIntroduce: optionalText,
  /** "2026-05-04 09:30:00" */
  createTime: optionalText,
  /** Separated by commas. */
  tag: optionalText,
  catName: optionalText,
  url: optionalText,
  zlkImg: optionalText,
  smallImg: optionalText,
  img: optionalText,
  /** Only in lists of bloggers: the number of recent posts. */
  messageNum: optional(number, null),
});
export type VxGuest = Parser.Output<typeof parseVxGuest>;

/** Parses a blogger's post and returns it as a list entry. */
export const handleVxGuestData = (post: unknown): ListEntry<'vxGuests'> => {
  const data = parseVxGuest(post);
  return { type: ListItemType.VX_GUEST, id: data.id, data };
};

export const getVxguestImgUrl = ({ zlkImg, smallImg, img }: VxGuest) => zlkImg || smallImg || img;

export const getVxGuestShareInfo = ({ url, title }: VxGuest) => ({
  url,
  message: title,
  footer: '',
});

/** Returns the URL of a blogger's avatar. On iOS, URLs without a host become empty, as iOS can't load them. */
export const getVxguestUserImgUrl = (avatarUrl: string) =>
  os === 'ios' && !avatarUrl.includes('http') ? '' : avatarUrl;
