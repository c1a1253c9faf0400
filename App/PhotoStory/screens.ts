/*
 * Maps route names to functions that return the screen component. Two names, `Issue` and
 * `Tabbar2`, lead to the same container.
 */
import type { Screens } from '@/Navigation/feature';
import { ArticleImagesScreen } from './ArticleImagesScreen';
import { IssueBlockArticlesScreen } from './Issue/IssueBlockArticlesScreen';
import { IssueDetailScreen } from './Issue/IssueDetailScreen';
import { IssueImagesScreen } from './Issue/IssueImagesScreen';
import { IssueTabContainer } from './Issue/IssueTabContainer';
import { OldFormatPhotoStoryScreen } from './OldFormatPhotoStoryScreen';
import { PhotoStoryScreen } from './PhotoStoryScreen';

export const photoStoryScreens: Screens = {
  ArticleDetailPhotoStoryV2: () => ArticleImagesScreen,
  Issue: () => IssueTabContainer,
  IssueDetail: () => IssueDetailScreen,
  IssueMore: () => IssueBlockArticlesScreen,
  // The old format's related page carries this route name as its `storyRoute`, so the two strings
  // must stay equal.
  PhotoStory: () => OldFormatPhotoStoryScreen,
  PhotoStoryForIssue: () => IssueImagesScreen,
  PhotoStoryV2: () => PhotoStoryScreen,
  Tabbar2: () => IssueTabContainer,
};
