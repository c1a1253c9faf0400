import type { FooterProps, OnPressItem } from '../cards/cardProps';
import type { ImageBadgeProps } from '../cards/ImageBadge';

/** The line under an item: no shopping mark and nothing to press. */
export type ItemFooterProps = Omit<FooterProps, 'isShopArticle' | 'onShareIconClick'>;

/** What every item of the plain lists shows. */
export type ItemProps = ImageBadgeProps & {
  title: string;
  /** In place of the theme's, on grounds that keep their colour. */
  titleColor?: string;
  listIndex: number;
  /** None is shown without it. */
  footer?: ItemFooterProps;
  hasSeparator?: boolean;
  onPressItem?: OnPressItem;
};
