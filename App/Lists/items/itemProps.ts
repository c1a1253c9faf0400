import type { FooterProps, OnPressItem } from '../cards/cardProps';
import type { ImageBadgeProps } from '../cards/ImageBadge';

/** An item's footer has neither a shopping badge nor a share button. */
export type ItemFooterProps = Omit<FooterProps, 'isShopArticle' | 'onShareIconClick'>;

/** Props that all items of plain lists have in common. */
export type ItemProps = ImageBadgeProps & {
  title: string;
  /** Overrides the theme's color, for backgrounds that don't follow the theme. */
  titleColor?: string;
  listIndex: number;
  footer?: ItemFooterProps;
  hasSeparator?: boolean;
  onPressItem?: OnPressItem;
};
