import type { Screens } from '@/Navigation/feature';
import { ArticlePicturesScreen } from './ArticleImagesScreen';
import { IssueDetailScreen } from './Issue/IssueDetailScreen';
import { IssuePicturesScreen } from './Issue/IssueImagesScreen';
import { IssueMoreScreen } from './Issue/IssueMoreScreen';
import { IssueTabContainer } from './Issue/IssueTabContainer';
import { OldPhotoStoryScreen } from './OldPhotoStoryScreen';
import { PhotoStoryScreen } from './PhotoStoryScreen';

export const photoStoryScreens: Screens = {
  ArticleDetailPhotoStoryV2: () => ArticlePicturesScreen,
  Issue: () => IssueTabContainer,
  IssueDetail: () => IssueDetailScreen,
  IssueMore: () => IssueMoreScreen,
  PhotoStory: () => OldPhotoStoryScreen,
  PhotoStoryForIssue: () => IssuePicturesScreen,
  PhotoStoryV2: () => PhotoStoryScreen,
  Tabbar2: () => IssueTabContainer,
};
