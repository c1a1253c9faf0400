/*
 * Draws loading placeholders for list entries and whole pages, almost wholly from views without
 * content. Each entry or page component takes its sheet from `useThemeStyle` and has no props, so
 * its look depends on the styles alone. Pages reuse smaller skeletons for parts such as the
 * article text and the video cards. The list components turn a count or a list of types into keyed
 * entries; two of them hand these to `SkeletonRows`, which stacks and clips them.
 */
import { Children, type ComponentType, memo, type ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Images } from '@/Themes/Images';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { testProps } from '../testProps';
import {
  articleDetailStyle,
  issueDetailListStyle,
  issueListingStyle,
  listingStyle,
  ottVideoDetailStyle,
  ottVideoListStyle,
  ugcStyle,
  videoListingStyle,
  vxGustListingStyle,
} from './SkeletonStyles';

/* Skeletons: gray blocks that are shown while content loads, in the same layout. */

/** Skeleton of an article in a news list. */
export function ListSkeleton() {
  // The container is a row: the thumbnail keeps its fixed width and the text column takes the rest
  // through `flex: 1`.
  const style = useThemeStyle(listingStyle);
  return (
    <View style={style.container} {...testProps('articleSkeleton')}>
      <View style={style.thumbnail} />
      <View style={style.textContainer}>
        <View style={style.titleTextRow1} />
        <View style={style.titleTextRow2} />
        <View style={style.infoText} />
      </View>
    </View>
  );
}

/** Skeleton of an issue in a news list. */
export function IssueListSkeleton() {
  // The blocks have no children, so nothing but the heights and margins in the sheet gives the
  // entry its size.
  const style = useThemeStyle(issueListingStyle);
  return (
    <View style={style.issueContainer}>
      <View style={style.issueThumbnail} />
      <View style={style.issueTitle} />
      <View style={style.issueTag} />
    </View>
  );
}

/** Skeleton of a post in the guest column. */
export function VXGuestListSkeleton() {
  // The three content lines share one style, whose vertical margins of 1.5 add up to a gap of 3
  // between neighbors.
  const style = useThemeStyle(vxGustListingStyle);
  return (
    <View style={style.itemContainer}>
      <View style={style.userContainer}>
        <View style={style.headerImage} />
        <View style={style.userNameContainer}>
          <View style={style.userName} />
          <View style={style.userIntroduce} />
        </View>
        <View style={style.createTime} />
      </View>
      <View style={style.contentContainer}>
        <View style={style.titleContainer}>
          <View style={style.title}>
            <View style={style.vxGuestContent} />
            <View style={style.vxGuestContent} />
            <View style={style.vxGuestContent} />
          </View>
          <View style={style.categoryRow}>
            <View style={style.mainCategory} />
            <View style={style.tags} />
          </View>
        </View>
        <View style={style.normalImageContainer} />
      </View>
    </View>
  );
}

/** Skeleton of a post by a member. */
export function PostSkeleton() {
  // `ugcPostSpace` is an empty view that absorbs the free width of the header and so pushes the
  // time to the right edge.
  const style = useThemeStyle(ugcStyle);
  return (
    <View style={style.ugcPostContainer}>
      <View style={style.ugcPostHeader}>
        <View style={style.ugcPostProfile} />
        <View style={style.ugcPostName} />
        <View style={style.ugcPostSpace} />
        <View style={style.ugcPostTime} />
      </View>
      <View style={style.ugcPostImage} />
      <View style={style.ugcPostTitle} />
      <View style={style.ugcPostContent} />
      <View style={style.ugcPostContent} />
      <View style={style.ugcPostLastContent} />
    </View>
  );
}

/** Skeleton of a video in a list. */
export function VideoSkeleton() {
  // As in the post header, an empty flexible view keeps the two info blocks at opposite ends of
  // their row.
  const style = useThemeStyle(videoListingStyle);
  return (
    <View style={style.videoContainer}>
      <View style={style.videoTitleTextRow1} />
      <View style={style.videoTitleTextRow2} />
      <View style={style.videoThumbnail} />
      <View style={style.videoTextContainer}>
        <View style={style.videoInfoText1} />
        <View style={style.videoInfoSpace} />
        <View style={style.videoInfoText2} />
      </View>
    </View>
  );
}

/** Skeleton of an article page. */
export function ArticleDetailSkeleton() {
  // The text below the separator is a component of its own, so it can also be shown without the
  // cover and the title. It reads the same sheet, which keeps its side margins equal to those of
  // the rows above.
  const style = useThemeStyle(articleDetailStyle);
  return (
    <View>
      <View style={style.coverPhoto} />
      <View style={style.detailTitle} />
      <View style={style.contentRow1Detail} />
      <View style={style.contentRow2Detail} />
      <View style={style.contentRow3Detail} />
      <View style={style.contentRow4Detail} />
      <View style={style.separatorDetail} />
      <ArticleTextSkeleton />
    </View>
  );
}

/** Skeleton of the text of an article. */
export function ArticleTextSkeleton() {
  // The first row has a larger top margin than the others, 20 instead of 12, to set the text off
  // from what precedes it. The last row is shorter, like the end of a paragraph.
  const style = useThemeStyle(articleDetailStyle);
  return (
    <View {...testProps('articleTextSkeleton')}>
      <View style={style.contentRow5Detail} />
      <View style={style.contentRow6Detail} />
      <View style={style.contentRow6Detail} />
      <View style={style.contentRow6Detail} />
      <View style={style.contentRow7Detail} />
    </View>
  );
}

/** Skeleton of an issue page. */
export function IssueDetailSkeleton() {
  // The container sets its vertical padding to 0, so the cover photo starts at the top edge.
  const style = useThemeStyle(issueDetailListStyle);
  return (
    <View style={style.container}>
      <View style={style.coverPhoto} />
      <View style={style.detailTitle} />
      <View style={style.detailTitle} />
      <View style={style.separator} />
      <View style={style.detailContent1} />
      <View style={style.detailContent2} />
    </View>
  );
}

/** Skeleton of the icon and name of a service. */
export function ServiceIconSkeleton() {
  // The cell has a fixed size and centers its content. `ServiceSkeleton` relies on that size to
  // get three cells per row.
  const style = useThemeStyle(articleDetailStyle);
  return (
    <View style={style.serviceIconContainer}>
      <View style={style.serviceIcon} />
      <View style={style.serviceTitle} />
    </View>
  );
}

/** Skeleton of a video card that is half as wide as the screen. */
export function OttSmallCard() {
  // The width comes from the sheet and not from the parent, so two of these cards and the gap
  // between them fit exactly into the padded row of `OttListSkeleton`.
  const style = useThemeStyle(ottVideoListStyle);
  return (
    <View style={style.ottVideoSmallCard}>
      <View style={style.ottVideoSmallCardThumbnail} />
      <OttCardTextSkeleton />
    </View>
  );
}

/**
 * Skeleton of a video card that spans the screen except for a margin of 16 on each side. It
 * differs from `OttSmallCard` in its width, outer margin and thumbnail height; the text part is
 * shared.
 */
export function OttBigCard() {
  const style = useThemeStyle(ottVideoListStyle);
  return (
    <View style={style.ottVideoBigCard}>
      <View style={style.ottVideoBigCardThumbnail} />
      <OttCardTextSkeleton />
    </View>
  );
}

/**
 * The lower part of both card sizes. It returns a fragment so that its blocks become direct
 * children of the card and stretch to that card's width. The title has side margins, while the
 * bottom strip has none and reaches from border to border.
 */
function OttCardTextSkeleton() {
  const style = useThemeStyle(ottVideoListStyle);
  return (
    <>
      <View style={style.ottVideoCardTitle} />
      <View style={style.ottVideoCardDetailContainer}>
        <View style={style.ottVideoCardAuthor} />
        <View style={style.ottVideoCardDate} />
      </View>
      <View style={style.ottVideoCardBottom} />
    </>
  );
}

/** Skeleton of the page that lists all video programmes. */
export function OttListSkeleton() {
  // The tag line is an image asset, so it gets only a size and a position from the sheet. The gap
  // between the small cards is a view of its own, 16 wide, which the card width takes into
  // account.
  const style = useThemeStyle(ottVideoListStyle);
  return (
    <View>
      <View style={style.ottVideoListCarousel} />
      <Image source={Images.ottTagLineSkeleton} style={style.ottVideoListTagLine} />
      <View style={style.ottVideoSmallCardContainer}>
        <OttSmallCard />
        <View style={style.ottVideoSmallCardSpace} />
        <OttSmallCard />
      </View>
      <OttBigCard />
    </View>
  );
}

/** Skeleton of the page of a video programme. */
export function OttDetailSkeleton() {
  // The fourth row holds two equal blocks side by side. Each brings its own left margin of 16, so
  // together they take 2 * (16 + 136) = 304.
  const style = useThemeStyle(ottVideoDetailStyle);
  return (
    <View>
      <View style={style.ottVideoDetailCover} />
      <View style={style.ottVideoDetailRow1} />
      <View style={style.ottVideoDetailRow2} />
      <View style={style.ottVideoDetailRow3} />
      <View style={style.ottVideoDetailRow4Container}>
        <View style={style.ottVideoDetailRow4} />
        <View style={style.ottVideoDetailRow4} />
      </View>
      <View style={style.ottVideoDetailSepartor} />
      <View style={style.ottVideoDetailRow5} />
      <View style={style.ottVideoDetailRow6} />
      <View style={style.ottVideoDetailRow7} />
    </View>
  );
}

type Count = { itemNumber: number };

/**
 * `memo` skips rendering while the count stays the same. The helpers used here are constants
 * defined further down, which works because they are first read during rendering, after the whole
 * module has run.
 */
export const ArticleListSkeleton = memo(({ itemNumber }: Count) => (
  <SkeletonRows>
    {createSkeletonKeys(itemNumber).map((key) => (
      <ListSkeleton key={key} />
    ))}
  </SkeletonRows>
));

/**
 * Wraps after three cells on a full-width parent, so a count of 4 gives a row of three and a row
 * of one. Unlike the article list it doesn't clip, and its height grows with the number of rows.
 */
export const ServiceSkeleton = memo(({ itemNumber }: Count) => (
  <View style={styles.grid}>
    {createSkeletonKeys(itemNumber).map((key) => (
      <ServiceIconSkeleton key={key} />
    ))}
  </View>
));

/**
 * A count of 3 gives `skeleton1`, `skeleton2` and `skeleton3`. Zero or a negative count gives an
 * empty list, and a fraction is cut off, so 2.5 gives two keys.
 */
const createSkeletonKeys = (count: number) =>
  Array.from({ length: count }, (_, at) => `skeleton${at + 1}`);

/**
 * The components must exist when this table is created. They do because they are function
 * declarations; a component defined as a constant would have to stand above the table.
 */
const rows: Readonly<Record<string, ComponentType>> = {
  skeletonArticle: ListSkeleton,
  skeletonIssue: IssueListSkeleton,
  skeletonVxGuest: VXGuestListSkeleton,
  skeletonVideo: VideoSkeleton,
};

/**
 * `memo` compares `itemData` by identity, so a caller that passes a new array on each render also
 * renders the rows again.
 */
type Mixed = { itemData: readonly { type: string }[]; style?: StyleProp<ViewStyle> };

/** Skeleton rows for the given types of list entries. Unknown types are skipped. */
export const ArticleVideoListSkeleton = memo(({ itemData, style }: Mixed) => (
  <SkeletonRows style={style}>
    {itemData.map(({ type }, at) => {
      // `rows` is typed as if each string had an entry, but the lookup gives `undefined` for an
      // unknown type, hence the check below.
      const Row = rows[type];
      // Types may repeat, so the position serves as the key. For a skipped entry, `SkeletonRows`
      // still adds a row view, but it is empty and has no height.
      return Row && <Row key={String(at)} />;
    })}
  </SkeletonRows>
));

/** Renders the children as rows that keep their height and fill the width. Clips rows that don't fit. */
const SkeletonRows = ({
  style,
  children,
}: {
  /**
   * Applied after `styles.column`, so it can replace `flex` or `overflow`.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}) => (
  <View style={[styles.column, style]}>
    {Children.map(children, (row) => (
      <View style={styles.row}>{row}</View>
    ))}
  </View>
);

/**
 * Views don't shrink by default in React Native. Rows in a column that is too short therefore keep
 * their height and overflow, and `overflow: 'hidden'` cuts them off.
 */
const styles = StyleSheet.create({
  column: { flex: 1, overflow: 'hidden' },
  row: { flexDirection: 'row' },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
});
