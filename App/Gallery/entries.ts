import type { ComponentType, ReactNode } from 'react';
import { ads } from '@/Ads/ads.gallery';
import { blocks } from '@/Blocks/blocks.gallery';
import { commentBars } from '@/Comments/commentBars.gallery';
import { comments } from '@/Comments/comments.gallery';
import { cardSwiper } from '@/Components/CardSwiper/CardSwiper.gallery';
import { controls } from '@/Components/controls.gallery';
import { badges } from '@/Components/Images/Badges.gallery';
import { remoteImage } from '@/Components/Images/RemoteImage.gallery';
import { lists } from '@/Components/List/List.gallery';
import { overlays } from '@/Components/overlays.gallery';
import { pager } from '@/Components/Pager/Pager.gallery';
import { skeletons } from '@/Components/Skeletons/Skeletons.gallery';
import { widgets } from '@/Home/widgets.gallery';
import { SampleList } from '@/Lists/NewsList.gallery';
import { articleCards } from '@/Lists/photoStoryItems/ArticleListCard.gallery';
import { membershipAlerts } from '@/Membership/membershipAlerts.gallery';
import { albumTutorial } from '@/Membership/Scanner/albumTutorial.gallery';
import { doNotDisturb } from '@/Notifications/PushSetting/doNotDisturbHours.gallery';
import { player } from '@/Player/player.gallery';
import { images } from '@/Themes/Images.gallery';
import { videoItems } from '@/Video/listItem/VideoListItem.gallery';
import { PlainHtmlArticles } from './PlainHtmlArticles';
import { permissionPrompt } from './permissionPrompt';

/** Either samples with their titles, or a component that fills a whole page of the gallery. */
export type Entry = Readonly<Record<string, ReactNode>> | ComponentType;

/** The entries of the gallery. `?gallery` shows all entries, `?gallery=badges` only one. */
export const entries: Readonly<Record<string, Entry>> = {
  ads,
  albumTutorial,
  articleCards,
  badges,
  blocks,
  cardSwiper,
  commentBars,
  comments,
  controls,
  images,
  list: SampleList,
  lists,
  membershipAlerts,
  overlays,
  pager,
  permissionPrompt,
  plain: PlainHtmlArticles,
  doNotDisturb,
  player,
  remoteImage,
  skeletons,
  videoItems,
  widgets,
};
