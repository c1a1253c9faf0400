import { AppApi } from './AppApi';
import { AuthApi } from './AuthApi';
import { buildConfig } from './buildConfig';
import { NewsfeedApi } from './NewsfeedApi';
import { VxGuestApi } from './VxGuestApi';
import { VxkMemberApi } from './VxkMemberApi';

export const appApi = AppApi.create();
export const authApi = AuthApi.create();
/** Lists, articles, menus, search and issues. */
export const vxNewsfeed = NewsfeedApi.create(buildConfig.VX_NEWSFEED_API_BASE_URL);
/** Video categories and live events. */
export const newsfeed = NewsfeedApi.create();
/** The guest column: its posts, its search, the bloggers that the user follows, and the user's followers. */
export const vxGuestApi = VxGuestApi.create();
/** Bookmarks and referrals. */
export const vxkMemberApi = VxkMemberApi.create();
