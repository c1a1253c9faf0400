import type { FooterProps, OnPressItem } from '../cards/cardProps';
import type { ImageBadgeProps } from '../cards/ImageBadge';

/** Props of an item's footer. Unlike the footer of a card, it has no shopping badge and no share button. */
export type ItemFooterProps = Omit<FooterProps, 'isShopArticle' | 'onShareIconClick'>;

/** Props that all items in lists with the `plain` layout have in common. */
export type ItemProps = ImageBadgeProps & {
  title: string;
  /** Color of the title on a background that doesn't follow the theme. */
  titleColor?: string;
  listIndex: number;
  footer?: ItemFooterProps;
  hasSeparator?: boolean;
  onPressItem?: OnPressItem;
};
