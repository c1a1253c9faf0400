import { ListType } from '@/News';
import { ChannelActionTypes, type HomeMenuItem } from './HomeMenuItem';

const { CATEGORY, ISSUE, POPULAR, RECOMMEND, CUSTOM_URL } = ChannelActionTypes;

const listTypes = new Map<string, string>([
  [CATEGORY, ListType.CATEGORY_ARTICLE],
  [ISSUE, ListType.ISSUE],
  [POPULAR, ListType.HOT_ARTICLE],
  [RECOMMEND, ListType.RECOMMEND],
]);

/** Returns the type of the list that a channel shows, or undefined if the channel shows a web page. */
export const getChannelListType = ({ actionType }: HomeMenuItem) => listTypes.get(actionType);

/** Returns whether a channel has a page in the Home tab. Channels without a page only open a link. */
export const hasPage = (channel: HomeMenuItem) =>
  channel.actionType === CUSTOM_URL || getChannelListType(channel) !== undefined;

/** Returns the key of a channel's page. Channels with the same content have the same key, in all languages. */
export const getChannelKey = ({ actionType, actionLink }: HomeMenuItem) =>
  `${actionType} ${actionLink}`;

/** Returns the channels that have a page in the Home tab, without duplicates. */
export const getChannelsWithPage = (channels: readonly HomeMenuItem[]): readonly HomeMenuItem[] =>
  channels
    .filter(hasPage)
    .filter(
      (channel, index, all) =>
        all.findIndex((item) => haveSameDestination(item, channel)) === index,
    );

export const haveSameDestination = (a: HomeMenuItem, b: HomeMenuItem) =>
  getChannelKey(a) === getChannelKey(b);
