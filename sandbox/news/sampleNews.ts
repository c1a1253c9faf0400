import { type Issue, issues } from './issues.ts';
import { type Section, sections } from './sections.ts';

export type Published = Section['stories'][number] & {
  id: number;
  section: Section;
  /** In seconds since 1970. */
  publishedAt: number;
};

export type PublishedIssue = Issue & {
  id: number;
  publishedAt: number;
  stories: [Published, ...Published[]];
};

/** Channels with stories from several sections. */
const mixedChannels: Record<string, (story: Published) => boolean> = {
  '18': ({ kind }) => kind === 'photos',
  '4': ({ kind }) => kind === 'video',
  '39': ({ section }) => ['观点', '旅游'].includes(section.name),
};

/** All published stories and issues, newest first. Publishing times are relative to the sandbox's start. */
export function createSampleNews(publishedBefore: Date) {
  const now = Math.floor(publishedBefore.getTime() / 1000);
  const longest = Math.max(...sections.map(({ stories }) => stories.length));
  const stories: Published[] = [];
  for (let round = 0; round < longest; round++) {
    // Start each round with a different section, so that the mixed list has no repeating pattern.
    const first = (round * 5) % sections.length;
    for (const section of [...sections.slice(first), ...sections.slice(0, first)]) {
      const story = section.stories[round];
      if (!story) continue;
      const rank = stories.length;
      const minutes = 3 + 4 * rank + 0.9 * rank * rank;
      const id = section.channel * 1000 + round + 1;
      stories.push({ ...story, id, section, publishedAt: now - Math.round(minutes * 60) });
    }
  }

  const publishedIssues = issues.flatMap((issue, at): PublishedIssue[] => {
    const [first, ...rest] = stories.filter(({ scene }) => scene === issue.scene);
    if (!first) return [];
    const publishedAt = now - (5 + at * 19) * 3600;
    return [{ ...issue, id: 9001 + at, publishedAt, stories: [first, ...rest] }];
  });

  return {
    stories,
    issues: publishedIssues,
    story: (id: string) => stories.find((story) => String(story.id) === id),
    issue: (id: string) => publishedIssues.find((issue) => String(issue.id) === id),
    /** Returns the stories of a channel, or undefined if the channel does not exist. */
    channel: (id: string) => {
      const chosen = mixedChannels[id] ?? (({ section }) => String(section.channel) === id);
      const found = stories.filter(chosen);
      return found.length ? found : undefined;
    },
  };
}

export type SampleNews = ReturnType<typeof createSampleNews>;
