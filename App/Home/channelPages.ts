import { ListType } from '@/News';
import { ChannelActionTypes, type HomeMenuItem } from './HomeMenuItem';

const { CATEGORY, ISSUE, POPULAR, RECOMMEND, CUSTOM_URL } = ChannelActionTypes;

const listTypes = new Map<string, string>([
  [CATEGORY, ListType.CATEGORY_ARTICLE],
  [ISSUE, ListType.ISSUE],
  [POPULAR, ListType.HOT_ARTICLE],
  [RECOMMEND, ListType.RECOMMEND],
]);

/** The list that a channel shows; the page of another channel is a web page. */
export const listTypeOf = ({ actionType }: HomeMenuItem) => listTypes.get(actionType);

/** Channels without a page only open their link. They may stand anywhere among the others. */
export const hasPage = (channel: HomeMenuItem) =>
  channel.actionType === CUSTOM_URL || listTypeOf(channel) !== undefined;

/** Names a channel's page in every language. Two channels that show the same have one page. */
export const pageKeyOf = ({ actionType, actionLink }: HomeMenuItem) =>
  `${actionType} ${actionLink}`;

/** For each page, in the order of the bar, the channel that it belongs to. */
export const pagesOf = (channels: readonly HomeMenuItem[]): readonly HomeMenuItem[] =>
  channels
    .filter(hasPage)
    .filter((channel, at, all) => all.findIndex((one) => isSamePage(one, channel)) === at);

export const isSamePage = (one: HomeMenuItem, other: HomeMenuItem) =>
  pageKeyOf(one) === pageKeyOf(other);
