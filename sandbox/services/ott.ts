import { live, liveEvents } from '../news/liveEvents.ts';
import { openNewsroom } from '../news/newsroom.ts';
import { category, episode, episodesOf, listed, programmes } from '../news/programmes.ts';
import { get, refuse, type Service } from '../service.ts';

const PAGE = 5;

/** The publisher's programmes and their episodes. */
export const ott: Service = ({ startedAt }) => {
  const newsroom = openNewsroom(startedAt);
  return [
    get('categories', () => programmes.map(category)),
    get('categories/:code', ({ params: { code }, query }) => {
      const programme = programmes.find((one) => one.code === code);
      if (!programme) return refuse(404, 'no such programme');
      const page = Number(query.page) || 1;
      const all = episodesOf(programme, newsroom).map((story) => listed(programme, story));
      const videos = all.slice((page - 1) * PAGE, page * PAGE);
      // News programmes come in numbered pages, the others in sections.
      return code.startsWith('plumets')
        ? {
            response: videos,
            meta: { current_page: page, total_page: Math.ceil(all.length / PAGE) },
          }
        : {
            sectionHighlight: page === 1 ? all.slice(0, 2) : [],
            sectionHot: videos,
            sectionHotHeader: category(programme).sectionHotHeader,
          };
    }),
    get('articles/:id', ({ params }) => {
      const story = newsroom.story(params.id);
      return (story && episode(story, newsroom)) ?? refuse(404, 'no such episode');
    }),
    get('events', () => ({ events: liveEvents.map(live) })),
  ];
};
