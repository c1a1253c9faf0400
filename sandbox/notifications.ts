import type { Group } from './activityFeeds.ts';

/** What is in a feed from the start. */
export async function sampleGroups(_feed: string, _startedAt: Date): Promise<Group[]> {
  return [];
}
