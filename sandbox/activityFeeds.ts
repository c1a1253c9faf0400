export type Activity = Record<string, unknown>;

/** Activities that are shown as one notification, in the format of the feed API. */
export type ActivityGroup = {
  id: string;
  activities: Activity[];
  actor_count: number;
  /** In UTC, without the final "Z". */
  updated_at: string;
  is_read: boolean;
  is_seen: boolean;
};

export type FeedId = { feed: string; accountId: string };
/** Sends the activity to all clients that are subscribed to the feed. */
export type PublishActivity = (to: FeedId, activity: Activity) => void;

export const formatTimestamp = (date: Date) => date.toISOString().replace('Z', '000');
const getFeedKey = ({ feed, accountId }: FeedId) => `${feed}:${accountId}`;

export type ActivityFeeds = ReturnType<typeof createActivityFeeds>;

/** Stores the activities of all feeds, which feeds follow another feed, and what the user has read or seen. */
export function createActivityFeeds(publish: PublishActivity) {
  const groups = new Map<string, ActivityGroup[]>();
  const followers = new Map<string, Map<string, FeedId>>();
  const marks = new Set<string>();
  let lastId = 0;

  function add(to: FeedId, activity: Activity) {
    lastId += 1;
    const time = formatTimestamp(new Date());
    const sent = { id: `sent-${lastId}`, time, ...activity };
    const all = [to, ...(followers.get(getFeedKey(to))?.values() ?? [])];
    for (const one of all) {
      const group = {
        id: `group-${lastId}`,
        activities: [sent],
        actor_count: 1,
        updated_at: time,
        is_read: false,
        is_seen: false,
      };
      groups.set(getFeedKey(one), [group, ...(groups.get(getFeedKey(one)) ?? [])]);
      publish(one, sent);
    }
  }

  return {
    add,
    /** Returns the added groups, newest first, followed by the sample groups in `before`. */
    getGroups(feed: FeedId, before: ActivityGroup[]): ActivityGroup[] {
      const has = (mark: string, { id }: ActivityGroup) =>
        marks.has([getFeedKey(feed), mark, id].join(' '));
      return [...(groups.get(getFeedKey(feed)) ?? []), ...before].map((group) => ({
        ...group,
        is_read: group.is_read || has('read', group),
        is_seen: group.is_seen || has('seen', group),
      }));
    },
    addMarks(feed: FeedId, mark: 'read' | 'seen', ids = '') {
      for (const id of ids.split(',')) marks.add([getFeedKey(feed), mark, id].join(' '));
    },
    follow(follower: FeedId, target: string) {
      const known = followers.get(target) ?? new Map<string, FeedId>();
      followers.set(target, known.set(getFeedKey(follower), follower));
    },
  };
}
