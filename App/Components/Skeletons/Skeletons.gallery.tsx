import {
  ArticleDetailSkeleton,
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
};
