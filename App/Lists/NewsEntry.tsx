/*
 * Turns one entry of a news list into its card. The entry's type picks the component, and articles
 * are divided further by layout and display mode. `cardOf` ties the list's press and share
 * callbacks to the entry and its index, so the cards need to know neither. Videos, ads and
 * carousels read `list.visibility` through hooks in small components of their own, which keeps
 * these hooks out of `NewsEntry` itself.
 */
import { memo } from 'react';
import { AdListItem } from '@/Ads/AdListItem';
import type { Article, Issue } from '@/Article';
import { getPictureUrl } from '@/Components/Pictures/MediaHelpers';
import { distanceFromNow } from '@/I18n/DateUtils';
import { t } from '@/I18n/translator';
import { bigPictureOf, smallPictureOf, threePicturesOf } from './articlePictures';
import { BigImageCard } from './cards/BigImageCard';
import type { OnPressItem } from './cards/cardProps';
import { SmallImageCard } from './cards/SmallImageCard';
import { ThreeImageCard } from './cards/ThreeImageCard';
import { VideoBigImageCard } from './cards/VideoBigImageCard';
import { type CarouselKind, carouselSlot } from './carousels';
import type { ArticleEntry, ListEntry, ShownEntry } from './entries';
import { ArticleItem } from './items/ArticleItem';
import { VideoBigImageListItem } from './items/VideoBigImageListItem';
import { useIsSeen, useSight, type Visibility } from './visibility';
import { ArticleContentType, ArticleDisplayMode } from './vocabulary';

/** What all rows of a list share; it stays the same object while the list lives. */
export type ListContext = {
  /**
   * Forms the `place` of an ad together with the row's index: key "home" and index 4 give
   * "home/4".
   */
  listKey: string;
  layout: 'cards' | 'plain';
  channelId?: string;
  channelName?: string;
  visibility: Visibility;
  /**
   * `tap` holds the arguments that the card passes on; the entry and index in front of them come
   * from `cardOf`.
   */
  onPress: (entry: ListEntry, index: number, ...tap: Parameters<OnPressItem>) => void;
  onShare: (entry: ListEntry, index: number) => void;
};

type Props = {
  entry: ShownEntry;
  index: number;
  /**
   * `memo` compares this by identity, so a new object on each render of the list would draw its
   * rows again.
   */
  list: ListContext;
};

/** Draws one entry of a news list by its type. */
export const NewsEntry = memo(({ entry, index, list }: Props) => {
  const isPlain = list.layout === 'plain';
  switch (entry.type) {
    case 'article': {
      // The two are different component types, so a change of layout mounts the row anew and drops
      // its local state.
      const Article = isPlain ? PlainArticle : ArticleCard;
      return <Article entry={entry} index={index} list={list} />;
    }
    case 'issue':
      return <IssueCard issue={entry.data} {...cardOf(entry, index, list)} />;
    case 'categorizedVideo':
      return (
        <PlayingCard
          title={entry.data.title}
          video={entry.data}
          isPlain={isPlain}
          visibility={list.visibility}
          {...cardOf(entry, index, list)}
        />
      );
    case 'ad':
      return <AdEntry slot={entry.data} index={index} list={list} />;
    // Whatever type is left here has to fit `CarouselKind`. A new entry type without a case above
    // is a type error unless it is a carousel.
    default:
      return <Carousel kind={entry.type} visibility={list.visibility} />;
  }
});

/** What every card needs to tell where it was tapped. */
const cardOf = (entry: ListEntry, index: number, { onPress, onShare }: ListContext) => ({
  listIndex: index,
  // These functions are created anew on each call, so a memoized card would still see changed
  // props whenever its row is drawn.
  onPressItem: (...tap: Parameters<OnPressItem>) => onPress(entry, index, ...tap),
  onShareIconClick: () => onShare(entry, index),
});

/** Articles of this category belong to the shopping guide. */
const SHOP_GUIDE = '442';

/**
 * The time becomes text while the row is drawn and stays as it is until the next drawing. The
 * category id is compared strictly as a string, so a number 442 would not count as a shop article.
 */
const footerOf = (article: Article) => ({
  mainCategory: article.mainCategory,
  publishTime: distanceFromNow(article.publishTime, t('dateFormat')),
  tags: article.tags,
  isSponsored: article.isSponsored,
  isFeatured: article.isFeatured,
  isShopArticle: article.mainCategoryId === SHOP_GUIDE,
});

type ArticleProps = Omit<Props, 'entry'> & { entry: ArticleEntry };

function ArticleCard({ entry, index, list }: ArticleProps) {
  const article = entry.data;
  const { title, video, displayMode } = article;
  const isPhotoStory = article.contentType === ArticleContentType.PHOTOSTORY;
  const card = {
    title,
    isPhotoStory,
    imageCount: article.imageCount,
    ...footerOf(article),
    ...cardOf(entry, index, list),
  };
  // A photo story keeps the still picture even if it has a video; other articles with a video get
  // the playing card.
  if (displayMode === ArticleDisplayMode.BIG_IMAGE) {
    const imageUri = bigPictureOf(article);
    return video && !isPhotoStory ? (
      <PlayingCard {...card} imageUri={imageUri} video={video} visibility={list.visibility} />
    ) : (
      <BigImageCard {...card} imageUri={imageUri} />
    );
  }
  if (displayMode === ArticleDisplayMode.THREE_IMAGE) {
    return <ThreeImageCard {...card} imageUris={threePicturesOf(article)} video={video} />;
  }
  // Also the fallback: a display mode other than the two above ends here.
  return <SmallImageCard {...card} imageUri={smallPictureOf(article)} video={video} />;
}

function PlainArticle({ entry, index, list }: ArticleProps) {
  // Rows without a video ask for none, so that scrolling does not draw them again.
  const row = entry.data.video ? index : -1;
  const isInSight = useSight(list.visibility, row) !== undefined;
  // The share callback is left out, because `ArticleItem` is given none.
  const { listIndex, onPressItem } = cardOf(entry, index, list);
  return (
    <ArticleItem
      article={entry.data}
      listIndex={listIndex}
      onPressItem={onPressItem}
      isVideoCanPlay={isInSight}
    />
  );
}

/**
 * `card` is what `cardOf` returned. The issue type uses `||`, so an empty publication name also
 * falls back to the general text, which `??` would not do.
 */
function IssueCard({ issue, ...card }: { issue: Issue } & ReturnType<typeof cardOf>) {
  return (
    <BigImageCard
      {...card}
      title={issue.title}
      imageUri={getPictureUrl(issue.mainImage, 'large')}
      issueType={issue.issueType.publishName || t('issues')}
      mainCategory={issue.zonePublishName}
      publishTime={distanceFromNow(issue.publishTime, t('dateFormat'))}
      tags={issue.tags}
      isSponsored={issue.isSponsored}
      isFeatured={issue.isFeatured}
    />
  );
}

type PlayingProps = Omit<Parameters<typeof VideoBigImageCard>[0], 'isVideoCanPlay'> & {
  isPlain?: boolean;
  visibility: Visibility;
};

/**
 * Any sight other than undefined lets the video play, so the row need not be in the centre, unlike
 * for an ad.
 */
function PlayingCard({ isPlain, visibility, ...card }: PlayingProps) {
  const isInSight = useSight(visibility, card.listIndex) !== undefined;
  const Film = isPlain ? VideoBigImageListItem : VideoBigImageCard;
  return <Film {...card} isVideoCanPlay={isInSight} />;
}

type AdProps = Omit<Props, 'entry'> & { slot: Extract<ShownEntry, { type: 'ad' }>['data'] };

/**
 * `place` contains the index, so the same slot in another row has another place.
 */
function AdEntry({ slot, index, list }: AdProps) {
  return (
    <AdListItem
      adTag={slot.adTag}
      sizes={slot.sizes}
      place={`${list.listKey}/${index}`}
      channelId={list.channelId}
      channelName={list.channelName}
      isOnScreenCenter={useSight(list.visibility, index) === 'centre'}
    />
  );
}

/**
 * No row index is passed to `useIsSeen`, in contrast to the videos and ads. The component is
 * looked up at render time, and a kind without one draws nothing.
 */
function Carousel({ kind, visibility }: { kind: CarouselKind; visibility: Visibility }) {
  const isOnScreen = useIsSeen(visibility);
  const Content = carouselSlot.get()[kind]?.component;
  return Content ? <Content isOnScreen={isOnScreen} /> : null;
}
