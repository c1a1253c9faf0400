import { fields, id, number, optional, type Parser, text } from '@/Backend/parsers';
import { os } from '@/Platform/os';
import { ListItemType } from './constants';
import type { ListEntry } from './entries';

const word = optional(text, '');

/** A blogger's post. Only the service's answer for a single post carries its text. */
export const parseVxGuest = fields({
  id,
  title: word,
  userId: word,
  userName: word,
  userImg: word,
  userIntroduce: word,
  /** "2026-05-04 09:30:00" */
  createTime: word,
  /** Joined by commas. */
  tag: word,
  catName: word,
  url: word,
  zlkImg: word,
  smallImg: word,
  img: word,
  /** Of a blogger in the lists of people: what he has posted lately. */
  messageNum: optional(number, null),
});
export type VxGuest = Parser.Output<typeof parseVxGuest>;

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

/** The faces in the lists of people; an iPhone can't draw an address without its server. */
export const getVxguestUserImgUrl = (address: string) =>
  os === 'ios' && !address.includes('http') ? '' : address;
