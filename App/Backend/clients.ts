import { AppApi } from './AppApi';
import { AuthApi } from './AuthApi';
import { buildConfig } from './buildConfig';
import { NewsfeedApi } from './NewsfeedApi';
import { VxGuestApi } from './VxGuestApi';
import { VxkMemberApi } from './VxkMemberApi';

export const appApi = AppApi.create();
export const authApi = AuthApi.create();
/** Lists, articles, menus, search, issues. */
export const vxNewsfeed = NewsfeedApi.create(buildConfig.VX_NEWSFEED_API_BASE_URL);
/** Video categories and live events. */
export const newsfeed = NewsfeedApi.create();
/** Posts of the guest column, their search, and whom the reader follows. */
export const vxGuestApi = VxGuestApi.create();
/** What the guest columns' platform keeps of a member: his bookmarks, and who has invited him. */
export const vxkMemberApi = VxkMemberApi.create();
