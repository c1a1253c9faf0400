import type { ListItemPressType } from '@/News';

/** Where on a card the reader tapped, and on what kind of card. */
export type OnPressItem = (
  target: (typeof ListItemPressType)['Image' | 'Text'],
  card: (typeof ListItemPressType)['BigImage' | 'NormalImage' | 'ThreeImage' | 'VideoBigImage'],
) => void;

export type Tag = { tagName?: string | null };

/** What every card of the news lists shows. */
export type CardProps = FooterProps & {
  title: string;
  /** A photo story: its pictures are counted on the card. */
  isPhotoStory?: boolean;
  imageCount?: number;
  /** The position in the list; names the title for tests. */
  listIndex: number;
  onPressItem?: OnPressItem;
};

export type FooterProps = {
  mainCategory?: string;
  /** Ready to be shown: "3小时前". */
  publishTime?: string;
  tags?: readonly Tag[];
  isSponsored?: boolean;
  isFeatured?: boolean;
  /** Of the shopping guide; its mark stands in place of the sponsor's. */
  isShopArticle?: boolean;
  onShareIconClick?: () => void;
};
