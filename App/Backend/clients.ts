import { AppApi } from './AppApi';
import { AuthApi } from './AuthApi';
import { buildConfig } from './buildConfig';
import { NewsfeedApi } from './NewsfeedApi';

export const appApi = AppApi.create();
export const authApi = AuthApi.create();
/** Lists, articles, menus, search, issues. */
export const vxNewsfeed = NewsfeedApi.create(buildConfig.VX_NEWSFEED_API_BASE_URL);
/** Video categories and live events. */
export const newsfeed = NewsfeedApi.create();
