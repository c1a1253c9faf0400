/*
 * Pairs a display name with a sample element for each skeleton, so that a gallery can show them.
 * Both list samples sit in a view of fixed height, because these lists take their height from the
 * parent and cut off the rest.
 */
import { View } from 'react-native';
import {
  ArticleDetailSkeleton,
  ArticleListSkeleton,
  ArticleVideoListSkeleton,
  IssueDetailSkeleton,
  IssueListSkeleton,
  ListSkeleton,
  OttDetailSkeleton,
  OttListSkeleton,
  PostSkeleton,
  ServiceSkeleton,
  VideoSkeleton,
  VXGuestListSkeleton,
} from './Skeletons';

const mixed = [{ type: 'skeletonVideo' }, { type: 'skeletonArticle' }];

/**
 * Eight article rows, each at least 92 high, exceed the height of 180, so the second row is
 * already cut.
 */
export const skeletons = {
  ListSkeleton: <ListSkeleton />,
  IssueListSkeleton: <IssueListSkeleton />,
  VXGuestListSkeleton: <VXGuestListSkeleton />,
  PostSkeleton: <PostSkeleton />,
  VideoSkeleton: <VideoSkeleton />,
  ArticleDetailSkeleton: <ArticleDetailSkeleton />,
  IssueDetailSkeleton: <IssueDetailSkeleton />,
  ServiceSkeleton: <ServiceSkeleton itemNumber={4} />,
  OttListSkeleton: <OttListSkeleton />,
  OttDetailSkeleton: <OttDetailSkeleton />,
  'ArticleListSkeleton, clipped by its parent': (
    <View style={{ height: 180 }}>
      <ArticleListSkeleton itemNumber={8} />
    </View>
  ),
  ArticleVideoListSkeleton: (
    <View style={{ height: 460 }}>
      <ArticleVideoListSkeleton itemData={mixed} />
    </View>
  ),
};
