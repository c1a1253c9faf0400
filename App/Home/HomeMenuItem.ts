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

/** Parses a channel. The server's response and the device's storage use the same format. */
const parseChannel = fields({
  id: optional(number, 0),
  /** The label in the channel bar. */
  name: optional(text, ''),
  /** A category ID, the name of a built-in list, or a URL, depending on `actionType`. */
  actionLink: optional(text, ''),
  /** One of `ChannelActionTypes`. Channels of other types have no page. */
  actionType: optional(text, ''),
  desc: optional(text, ''),
  children: optional(list(unchecked), []),
});
export type HomeMenuItem = Readonly<Parser.Output<typeof parseChannel>>;

export const ChannelActionTypes = {
  // The server spells this value with a lowercase "k".
  CUSTOM_DEEPLINK: 'CUSTOM_DEEPLINk',
  CUSTOM_URL: 'CUSTOM_URL',
  CATEGORY: 'CATEGORY',
  RECOMMEND: 'RECOMMEND',
  POPULAR: 'POPULAR',
  ISSUE: 'ISSUE',
  DEFINED_ACTION: 'DEFINED_ACTION',
} as const;

/** The values of `desc` for channels that the app shows. The menu also contains channels of other products. */
export const ChannelDescTypes = {
  FIXED: 'APP_CHANNEL_FIXED',
  DEFAULT: 'APP_CHANNEL_DEFAULT',
} as const;

export const isFixedChannel = ({ desc }: HomeMenuItem) => desc === ChannelDescTypes.FIXED;
export const isDefaultChannel = ({ desc }: HomeMenuItem) => desc === ChannelDescTypes.DEFAULT;

/** Parses the label of a channel in a response. The `name` in the response is only for internal use. */
const parseLabel = fields({ publishName: optional(text, '') });

const { DEFINED_ACTION, CATEGORY, RECOMMEND, POPULAR, ISSUE } = ChannelActionTypes;

/** The app's own `actionType` for some channels, keyed by the server's `actionType` and `actionLink`. */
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

/** The channel that Home shows until the menu has loaded. The server's menu contains the same channel. */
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

/** Returns whether the menu has new channels. Ignores labels, as the label of a channel can change. */
export function checkHasNewChannels(
  menuItems: readonly HomeMenuItem[],
  previous: readonly HomeMenuItem[] | null,
): boolean {
  if (!previous) return false;
  const previousLinks = new Set(previous.map(({ actionLink }) => actionLink));
  return menuItems.some(({ actionLink }) => !previousLinks.has(actionLink));
}
