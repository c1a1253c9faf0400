export type Activity = Record<string, unknown>;

/** What belongs together, as the service tells it. */
export type Group = {
  id: string;
  activities: Activity[];
  actor_count: number;
  /** Without a zone; it means UTC. */
  updated_at: string;
  is_read: boolean;
  is_seen: boolean;
};

export type Address = { feed: string; accountId: string };
/** Reaches those who listen to the feed. */
export type Tell = (to: Address, activity: Activity) => void;

export const timeOf = (date: Date) => date.toISOString().replace('Z', '000');
const nameOf = ({ feed, accountId }: Address) => `${feed}:${accountId}`;

export type ActivityFeeds = ReturnType<typeof openActivityFeeds>;

/** What was sent into feeds while the sandbox runs, who follows whom, and which groups were marked. */
export function openActivityFeeds(tell: Tell) {
  const groups = new Map<string, Group[]>();
  const followers = new Map<string, Map<string, Address>>();
  const marks = new Set<string>();
  let lastId = 0;

  function add(to: Address, activity: Activity) {
    lastId += 1;
    const time = timeOf(new Date());
    const sent = { id: `sent-${lastId}`, time, ...activity };
    const all = [to, ...(followers.get(nameOf(to))?.values() ?? [])];
    for (const one of all) {
      const group = {
        id: `group-${lastId}`,
        activities: [sent],
        actor_count: 1,
        updated_at: time,
        is_read: false,
        is_seen: false,
      };
      groups.set(nameOf(one), [group, ...(groups.get(nameOf(one)) ?? [])]);
      tell(one, sent);
    }
  }

  return {
    add,
    /** The newest first, with what was there before; `marked` says what holds for all of them now. */
    read(feed: Address, before: Group[]): Group[] {
      const has = (mark: string, { id }: Group) => marks.has([nameOf(feed), mark, id].join(' '));
      return [...(groups.get(nameOf(feed)) ?? []), ...before].map((group) => ({
        ...group,
        is_read: group.is_read || has('read', group),
        is_seen: group.is_seen || has('seen', group),
      }));
    },
    mark(feed: Address, mark: 'read' | 'seen', ids = '') {
      for (const id of ids.split(',')) marks.add([nameOf(feed), mark, id].join(' '));
    },
    follow(follower: Address, target: string) {
      const known = followers.get(target) ?? new Map<string, Address>();
      followers.set(target, known.set(nameOf(follower), follower));
    },
  };
}
