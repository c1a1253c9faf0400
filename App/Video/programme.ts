import type { RouteParams } from '@/Navigation/RouteParams';

/** The part of a programme's data that the screen of an episode needs. */
export type OttTab = NonNullable<RouteParams['VideoDetail']['tab']>;

/** The codes of news programmes start with this prefix. Each news episode belongs to an article. */
const CATEGORY_PLUMETS = 'plumets';

export const isNewsProgramme = (code: string) => code.startsWith(CATEGORY_PLUMETS);
