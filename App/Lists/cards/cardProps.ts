import type { ListItemPressType } from '@/News';

/** `target`: the part of the card that was tapped. `card`: the layout of the card. */
export type OnPressItem = (
  target: (typeof ListItemPressType)['Image' | 'Text'],
  card: (typeof ListItemPressType)['BigImage' | 'NormalImage' | 'ThreeImage' | 'VideoBigImage'],
) => void;

export type Tag = { tagName?: string | null };

/** Props that all cards have in common. */
export type CardProps = FooterProps & {
  title: string;
  /** Whether the article is a photo story. Its badge shows the number of images. */
  isPhotoStory?: boolean;
  imageCount?: number;
  /** Position in the list. It is part of the title's test ID. */
  listIndex: number;
  onPressItem?: OnPressItem;
};

export type FooterProps = {
  mainCategory?: string;
  /** Formatted: "3小时前". */
  publishTime?: string;
  tags?: readonly Tag[];
  isSponsored?: boolean;
  isFeatured?: boolean;
  /** Whether the article belongs to the shopping guide. Its badge replaces the sponsor's. */
  isShopArticle?: boolean;
  onShareIconClick?: () => void;
};
