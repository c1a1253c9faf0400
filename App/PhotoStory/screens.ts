import type { Screens } from '@/Navigation/feature';
import { ArticleImagesScreen } from './ArticleImagesScreen';
import { IssueDetailScreen } from './Issue/IssueDetailScreen';
import { IssueImagesScreen } from './Issue/IssueImagesScreen';
import { IssueMoreScreen } from './Issue/IssueMoreScreen';
import { IssueTabContainer } from './Issue/IssueTabContainer';
import { OldPhotoStoryScreen } from './OldPhotoStoryScreen';
import { PhotoStoryScreen } from './PhotoStoryScreen';

export const photoStoryScreens: Screens = {
  ArticleDetailPhotoStoryV2: () => ArticleImagesScreen,
  Issue: () => IssueTabContainer,
  IssueDetail: () => IssueDetailScreen,
  IssueMore: () => IssueMoreScreen,
  PhotoStory: () => OldPhotoStoryScreen,
  PhotoStoryForIssue: () => IssueImagesScreen,
  PhotoStoryV2: () => PhotoStoryScreen,
  Tabbar2: () => IssueTabContainer,
};
