import type { RouteParams } from '@/Navigation/RouteParams';

/** A programme as the screens of its episodes show it. */
export type OttTab = NonNullable<RouteParams['VideoDetail']['tab']>;

/** The publisher's news programmes have codes that begin so. Their episodes belong to articles. */
const CATEGORY_PLUMETS = 'plumets';

export const isNewsProgramme = (code: string) => code.startsWith(CATEGORY_PLUMETS);
