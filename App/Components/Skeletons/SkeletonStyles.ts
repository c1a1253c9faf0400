/*
 * Builds the themed style sheets for the gray placeholder blocks, one exported sheet per list
 * entry or page layout. Each sheet callback receives the theme, binds its skeleton color into a
 * local `block` helper, and returns plain style objects that mix colored blocks with uncolored
 * layout containers. Entries that start from the theme's `listItem.container` list their own keys
 * after the spread, so that these replace the theme's keys of the same name.
 */
import type { ViewStyle } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import type { Theme } from '@/Themes/themes';

/**
 * These sizes are constants of the module. A sheet that is built later, for example for another
 * theme, still uses the values read here.
 */
const { screenWidth, ratioHeight16To9, mediumSpace, largeIconDimen, xlargeIconDimen } = Metrics;
const { smallImageWidth, smallImageHeight, titleRatio } = Metrics.listItem;

/**
 * Height of a 16:9 picture across the whole screen, left unrounded: a width of 390 gives 390 / 16
 * * 9 = 219.375.
 */
const exactHeight16To9 = (screenWidth / 16) * 9;
/**
 * Side of a square cell, three to a row. Taking 3 off each cell leaves some slack: at a width of
 * 390 the side is 127, three cells take 381, and a fourth has to wrap.
 */
const serviceCellSide = screenWidth / 3 - 3;

/**
 * Returns a function that creates the style of a gray skeleton block. Without a `width`, the block fills its
 * parent.
 */
const createBlockStyleFactory =
  ({ colors }: Theme) =>
  (shape: ViewStyle): ViewStyle => ({ backgroundColor: colors.skeletonColor, ...shape });

/**
 * The text column is as tall as the thumbnail: 17 + 7 + 17 + 34 + 17 = 92. If one of these heights
 * or margins changes, the two sides no longer end at the same level.
 */
export const listingStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  return {
    container: { ...theme.style.listItem.container, flexDirection: 'row', paddingHorizontal: 12 },
    thumbnail: block({ width: 124, height: 92 }),
    textContainer: { flex: 1, marginLeft: 12 },
    titleTextRow1: block({ height: 17 }),
    titleTextRow2: block({ height: 17, marginTop: 7 }),
    infoText: block({ width: 100, height: 17, marginTop: 34 }),
  };
});

/**
 * The picture spans the screen, and `paddingTop: 0` lets it start at the top edge of the entry.
 * The title leaves 10 free on its left and 30 on its right: at a width of 390 it is 350 wide.
 */
export const issueListingStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  return {
    issueContainer: { ...theme.style.listItem.container, paddingTop: 0 },
    issueThumbnail: block({ width: screenWidth, height: ratioHeight16To9 }),
    issueTitle: block({ width: screenWidth - 40, height: 17, marginTop: 5, marginLeft: 10 }),
    issueTag: block({ width: 100, height: 17, marginTop: 10, marginLeft: 10 }),
  };
});

/**
 * The title column and the picture share `smallImageHeight`, so they line up. `title` takes the
 * height that the category row leaves, which pushes that row to the bottom. Three content lines
 * need 3 * (16 + 2 * 1.5) = 57, so the shared height must be at least 57 plus `categoryHeight`, or
 * the lines run into the row.
 */
export const vxGustListingStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  // Truncated to a whole number: a ratio of 1.14 would give 22.8 and therefore 22.
  const categoryHeight = Math.trunc(20 * titleRatio);
  return {
    itemContainer: { ...theme.style.listItem.container, paddingHorizontal: 12 },
    userContainer: { flexDirection: 'row', alignItems: 'center' },
    headerImage: block({ width: 40, height: 40, borderRadius: 20 }),
    userNameContainer: { flex: 1, marginLeft: 10, justifyContent: 'space-between' },
    userName: block({ width: 60, height: 16 }),
    userIntroduce: block({ width: 200, height: 16, marginTop: 3 }),
    createTime: block({ width: 50, height: 16, paddingRight: 5 }),
    contentContainer: { flexDirection: 'row', alignItems: 'center', marginTop: mediumSpace },
    titleContainer: { flex: 1, height: smallImageHeight, justifyContent: 'center' },
    title: { flex: 1 },
    vxGuestContent: block({ height: 16, marginVertical: 1.5 }),
    categoryRow: { flexDirection: 'row' },
    mainCategory: block({ width: 50, height: categoryHeight }),
    tags: block({ width: 40, height: categoryHeight, marginLeft: 5 }),
    normalImageContainer: block({
      width: smallImageWidth,
      height: smallImageHeight,
      marginLeft: mediumSpace,
    }),
  };
});

/**
 * The picture has neither a width nor side margins and reaches both edges, while the text lines
 * are inset by 16. Margins add up in React Native, so the first content line sits 8 + 8 = 16 below
 * the title and the following ones 8 apart.
 */
export const ugcStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  return {
    ugcPostContainer: { ...theme.style.listItem.container, paddingVertical: 16 },
    ugcPostHeader: { flexDirection: 'row', alignItems: 'center', marginHorizontal: 16 },
    ugcPostProfile: block({
      width: largeIconDimen,
      height: largeIconDimen,
      borderRadius: largeIconDimen / 2,
    }),
    ugcPostName: block({ width: 160, height: 16, marginLeft: 8 }),
    ugcPostSpace: { flex: 1 },
    ugcPostTime: block({ width: 80, height: 16 }),
    ugcPostImage: block({ height: 212, marginTop: 8 }),
    ugcPostTitle: block({ height: 22, marginTop: 16, marginBottom: 8, marginHorizontal: 16 }),
    ugcPostContent: block({ height: 16, marginTop: 8, marginHorizontal: 16 }),
    ugcPostLastContent: block({ width: 172, height: 16, marginTop: 8, marginHorizontal: 16 }),
  };
});

/**
 * `videoContainer` is the theme's own object, not a copy, so it must not be modified. The title
 * rows use margins of 12 and the info row a padding of 12, which gives them the same left and
 * right edges.
 */
export const videoListingStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  return {
    videoContainer: theme.style.listItem.container,
    videoTitleTextRow1: block({ height: 17, marginHorizontal: 12 }),
    videoTitleTextRow2: block({ height: 17, marginTop: 7, marginHorizontal: 12 }),
    videoThumbnail: block({ height: 200, marginTop: 12 }),
    videoTextContainer: { flexDirection: 'row', marginTop: 12, paddingHorizontal: 12 },
    videoInfoText1: block({ width: 100, height: 17 }),
    videoInfoSpace: { flex: 1 },
    videoInfoText2: block({ width: 50, height: 17, marginLeft: 7 }),
  };
});

/**
 * Three components share this sheet: the article page, the article text and the service icon. The
 * text rows from `contentRow5Detail` on are 118 high in total when `contentRow6Detail` is used
 * three times: 30 + 3 * 22 + 22.
 */
export const articleDetailStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  // The shape is spread last, so a row could replace the default side margins.
  const row = (shape: ViewStyle) => block({ marginHorizontal: 15, ...shape });
  // Must stay in step with the margins of `row`: 30 is twice 15, so 15 + 360 + 15 fills a width of
  // 390.
  const fullWidth = screenWidth - 30;
  return {
    coverPhoto: block({ width: screenWidth, height: 210 }),
    detailTitle: block({ width: 40, height: 10, marginLeft: 15, marginTop: 20 }),
    contentRow1Detail: row({ width: fullWidth, height: 15, marginTop: 30 }),
    contentRow2Detail: row({ width: 240, height: 15, marginTop: 10 }),
    contentRow3Detail: row({ width: 80, height: 10, marginTop: 30 }),
    contentRow4Detail: row({ width: 210, height: 10, marginTop: 10 }),
    separatorDetail: row({ width: fullWidth, height: 1, marginTop: 20 }),
    contentRow5Detail: row({ width: fullWidth, height: 10, marginTop: 20 }),
    contentRow6Detail: row({ width: fullWidth, height: 10, marginTop: 12 }),
    contentRow7Detail: row({ width: 180, height: 10, marginTop: 12 }),
    serviceIconContainer: {
      width: serviceCellSide,
      height: serviceCellSide,
      alignItems: 'center',
      justifyContent: 'center',
    },
    serviceIcon: block({ width: xlargeIconDimen, height: xlargeIconDimen }),
    serviceTitle: block({ width: xlargeIconDimen, height: 8, marginTop: 5, borderRadius: 2 }),
  };
});

/**
 * The separator has no width, so its side margins of 120 set its length: 150 in a parent that is
 * 390 wide. `detailTitle` is used for two lines, which its top margin keeps 16 apart.
 */
export const issueDetailListStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  return {
    container: { ...theme.style.listItem.container, paddingVertical: 0 },
    coverPhoto: block({ width: screenWidth, height: 210 }),
    detailTitle: block({ height: 22, marginTop: 16, marginHorizontal: 16 }),
    separator: block({ height: 1, marginTop: 24, marginHorizontal: 120 }),
    detailContent1: block({ height: 16, marginTop: 16, marginHorizontal: 16 }),
    detailContent2: block({ width: 190, height: 16, marginTop: 12, marginLeft: 16 }),
  };
});

/**
 * The 48 in the small card's width is the padding of 16 on both sides plus the gap of 16. At a
 * width of 390 each card is 171 wide, and 16 + 171 + 16 + 171 + 16 fills the screen again. The big
 * card is 358 wide with 16 on either side.
 */
export const ottVideoListStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  // Cards get only an outline in the skeleton color. With a filled background, the blocks inside
  // would be invisible, as they have the same color.
  const outlineCard = { borderWidth: 1, borderColor: theme.colors.skeletonColor, borderRadius: 4 };
  return {
    ottVideoListCarousel: block({ width: screenWidth, height: exactHeight16To9 }),
    ottVideoListTagLine: { width: 157, height: 48, marginLeft: 16, marginTop: 16 },
    ottVideoSmallCardContainer: {
      flexDirection: 'row',
      justifyContent: 'center',
      paddingTop: 16,
      paddingHorizontal: 16,
    },
    ottVideoSmallCard: { ...outlineCard, width: (screenWidth - 48) / 2 },
    ottVideoSmallCardSpace: { width: 16 },
    ottVideoSmallCardThumbnail: block({ height: 82, marginTop: 8, marginHorizontal: 8 }),
    ottVideoBigCard: { ...outlineCard, width: screenWidth - 32, margin: 16 },
    ottVideoBigCardThumbnail: block({ height: 183, marginTop: 8, marginHorizontal: 8 }),
    ottVideoCardTitle: block({ height: 18, marginTop: 8, marginHorizontal: 8 }),
    ottVideoCardDetailContainer: {
      flexDirection: 'row',
      height: 8,
      marginTop: 10,
      marginHorizontal: 8,
    },
    ottVideoCardAuthor: block({ width: 40, height: 8 }),
    ottVideoCardDate: block({ width: 60, height: 8, marginLeft: 8 }),
    ottVideoCardBottom: block({ height: 6, marginTop: 12 }),
  };
});

/**
 * Rows without a width add `marginRight: 16` and stretch between the margins; the others end at
 * their fixed width. The two blocks in the fourth row come from `block` instead of `row`, because
 * their container already has the top margin and `row` would add it twice.
 */
export const ottVideoDetailStyle = StyleFactory.createStyle((theme) => {
  const block = createBlockStyleFactory(theme);
  const row = (shape: ViewStyle) => block({ marginTop: 16, marginLeft: 16, ...shape });
  return {
    ottVideoDetailCover: block({ width: screenWidth, height: exactHeight16To9 }),
    ottVideoDetailRow1: row({ height: 24, marginRight: 16 }),
    ottVideoDetailRow2: row({ width: 280, height: 24 }),
    ottVideoDetailRow3: row({ width: 112, height: 12 }),
    ottVideoDetailRow4Container: { flexDirection: 'row', marginTop: 16 },
    ottVideoDetailRow4: block({ width: 136, height: 12, marginLeft: 16 }),
    ottVideoDetailSepartor: row({ height: 2, marginRight: 16 }),
    ottVideoDetailRow5: row({ height: 16, marginRight: 16 }),
    ottVideoDetailRow6: row({ height: 16, marginRight: 16 }),
    ottVideoDetailRow7: row({ width: 200, height: 16 }),
  };
});
