import { account } from '@/Account/feature';
import { analytics } from '@/Analytics/feature';
import { article } from '@/Article/feature';
import { backend } from '@/Backend/feature';
import { bookmarks } from '@/Bookmarks/feature';
import { comments } from '@/Comments/feature';
import { components } from '@/Components/feature';
import { feedback } from '@/Feedback/feature';
import { guestColumn } from '@/GuestColumn/feature';
import { home } from '@/Home/feature';
import { i18n } from '@/I18n/feature';
import { lists } from '@/Lists/feature';
import { me } from '@/Me/feature';
import { memberQrCode } from '@/Membership/MemberQrCode/feature';
import { points } from '@/Membership/Points/feature';
import { redeem } from '@/Membership/Redeem/feature';
import { referral } from '@/Membership/Referral/feature';
import { scanner } from '@/Membership/Scanner/feature';
import { tickets } from '@/Membership/Tickets/feature';
import { transfer } from '@/Membership/Transfer/feature';
import { wallet } from '@/Membership/Wallet/feature';
import { type Feature, navigation } from '@/Navigation/feature';
import { notifications } from '@/Notifications/feature';
import { photoStory } from '@/PhotoStory/feature';
import { player } from '@/Player/feature';
import { search } from '@/Search/feature';
import { settings } from '@/Settings/feature';
import { testers } from '@/Testers/feature';
import { video } from '@/Video/feature';
import { web } from '@/Web/feature';
import { shell } from './feature';

/** All features of the app. The store and the navigators take their slices, sagas and routes from this list. */
export const features: readonly Feature[] = [
  shell,
  home,
  search,
  lists,
  article,
  bookmarks,
  web,
  account,
  comments,
  player,
  video,
  photoStory,
  guestColumn,
  notifications,
  points,
  transfer,
  redeem,
  memberQrCode,
  referral,
  scanner,
  wallet,
  tickets,
  me,
  feedback,
  settings,
  testers,
  components,
  i18n,
  analytics,
  backend,
  navigation,
];
