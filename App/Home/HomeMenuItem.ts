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

/** One channel of the menu, as the device keeps it too. */
const parseChannel = fields({
  id: optional(number, 0),
  /** Its label. */
  name: optional(text, ''),
  /** A category's id, the key of a defined action, or a link. */
  actionLink: optional(text, ''),
  /** One of `ChannelActionTypes`; what is none of them has no page. */
  actionType: optional(text, ''),
  desc: optional(text, ''),
  children: optional(list(unchecked), []),
});
export type HomeMenuItem = Readonly<Parser.Output<typeof parseChannel>>;

export const ChannelActionTypes = {
  // Spelled so by the backend.
  CUSTOM_DEEPLINK: 'CUSTOM_DEEPLINk',
  CUSTOM_URL: 'CUSTOM_URL',
  CATEGORY: 'CATEGORY',
  RECOMMEND: 'RECOMMEND',
  POPULAR: 'POPULAR',
  ISSUE: 'ISSUE',
  DEFINED_ACTION: 'DEFINED_ACTION',
} as const;

/** The channels that the app shows. The menu also has those of the publisher's other products. */
export const ChannelDescTypes = {
  FIXED: 'APP_CHANNEL_FIXED',
  DEFAULT: 'APP_CHANNEL_DEFAULT',
} as const;

export const isFixedChannel = ({ desc }: HomeMenuItem) => desc === ChannelDescTypes.FIXED;
export const isDefaultChannel = ({ desc }: HomeMenuItem) => desc === ChannelDescTypes.DEFAULT;

/** The backend has another `name` for its own use. */
const parseLabel = fields({ publishName: optional(text, '') });

const { DEFINED_ACTION, CATEGORY, RECOMMEND, POPULAR, ISSUE } = ChannelActionTypes;

/** Channels with a list of their own, by what the backend calls them. */
const ownLists = new Map<string, string>([
  [`${DEFINED_ACTION} homepage`, RECOMMEND],
  [`${DEFINED_ACTION} app_popular`, POPULAR],
  [`${CATEGORY} 35`, ISSUE],
]);

function parseItem(entry: unknown): HomeMenuItem {
  const channel = parseChannel(entry);
  const ownList = ownLists.get(`${channel.actionType} ${channel.actionLink}`);
  return {
    ...channel,
    name: parseLabel(entry).publishName,
    actionType: ownList ?? channel.actionType,
  };
}

/** The channel of the recommendations, as menus have it. */
export const frontPage: HomeMenuItem = {
  id: 0,
  get name() {
    return t('recommend');
  },
  actionType: RECOMMEND,
  actionLink: 'homepage',
  desc: ChannelDescTypes.FIXED,
  children: [],
};

export const parseHomeMenu = fields({ items: requiredList(parseItem) });

export const parseStoredMenu = list(parseChannel);

/** Channels are told apart by what they open: a new label makes no new channel. */
export function checkHasNewChannels(
  menuItems: readonly HomeMenuItem[],
  previous: readonly HomeMenuItem[] | null,
): boolean {
  if (!previous) return false;
  const known = new Set(previous.map(({ actionLink }) => actionLink));
  return menuItems.some(({ actionLink }) => !known.has(actionLink));
}
