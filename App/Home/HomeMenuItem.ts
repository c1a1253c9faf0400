import {
  fields,
  list,
  number,
  optional,
  type Parser,
  requiredList,
  text,
  unchecked,
} from '@/Backend/parsers';
import { t } from '@/I18n/translator';

/** Parses a channel from the server or from the device, where channels are stored in the same format. */
const parseChannel = fields({
  id: optional(number, 0),
  /** The label in the channel bar. */
  name: optional(text, ''),
  /** What the channel shows: a category ID, the name of a built-in list, or a URL, depending on `actionType`. */
  actionLink: optional(text, ''),
  /** One of `ChannelActionTypes`. Channels of other types have no page. */
  actionType: optional(text, ''),
  desc: optional(text, ''),
  children: optional(list(unchecked), []),
});
export type HomeMenuItem = Readonly<Parser.Output<typeof parseChannel>>;

export const ChannelActionTypes = {
  // Not a typo: the backend spells it with a lowercase "k".
  CUSTOM_DEEPLINK: 'CUSTOM_DEEPLINk',
  CUSTOM_URL: 'CUSTOM_URL',
  CATEGORY: 'CATEGORY',
  RECOMMEND: 'RECOMMEND',
  POPULAR: 'POPULAR',
  ISSUE: 'ISSUE',
  DEFINED_ACTION: 'DEFINED_ACTION',
} as const;

/** The `desc` of channels that the app shows. The menu also contains channels of other products. */
export const ChannelDescTypes = {
  FIXED: 'APP_CHANNEL_FIXED',
  DEFAULT: 'APP_CHANNEL_DEFAULT',
} as const;

export const isFixedChannel = ({ desc }: HomeMenuItem) => desc === ChannelDescTypes.FIXED;
export const isDefaultChannel = ({ desc }: HomeMenuItem) => desc === ChannelDescTypes.DEFAULT;

/** Parses the label of a channel in a response. The response's `name` is only an internal name. */
const parseLabel = fields({ publishName: optional(text, '') });

const { DEFINED_ACTION, CATEGORY, RECOMMEND, POPULAR, ISSUE } = ChannelActionTypes;

/** Channels with their own kind of list. Maps "`actionType` `actionLink`" of the response to the app's `actionType`. */
const specialLists = new Map<string, string>([
  [`${DEFINED_ACTION} homepage`, RECOMMEND],
  [`${DEFINED_ACTION} app_popular`, POPULAR],
  [`${CATEGORY} 35`, ISSUE],
]);

function parseMenuItem(entry: unknown): HomeMenuItem {
  const channel = parseChannel(entry);
  const specialList = specialLists.get(`${channel.actionType} ${channel.actionLink}`);
  return {
    ...channel,
    name: parseLabel(entry).publishName,
    actionType: specialList ?? channel.actionType,
  };
}

/** The recommendations channel, shown until the menu has loaded. Has the same values as in the server's menu. */
export const recommendationsChannel: HomeMenuItem = {
  id: 0,
  get name() {
    return t('recommend');
  },
  actionType: RECOMMEND,
  actionLink: 'homepage',
  desc: ChannelDescTypes.FIXED,
  children: [],
};

export const parseHomeMenu = fields({ items: requiredList(parseMenuItem) });

export const parseStoredMenu = list(parseChannel);

/** Whether the menu has new channels. Compares only the links, because a channel can get a new label. */
export function checkHasNewChannels(
  menuItems: readonly HomeMenuItem[],
  previous: readonly HomeMenuItem[] | null,
): boolean {
  if (!previous) return false;
  const previousLinks = new Set(previous.map(({ actionLink }) => actionLink));
  return menuItems.some(({ actionLink }) => !previousLinks.has(actionLink));
}
