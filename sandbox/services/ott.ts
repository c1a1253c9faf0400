/*
 * Serves the video programmes with their episodes, and the live events, from sample data. A
 * programme is found by its code, its episodes are picked from the sample news, and one page of
 * them is returned in the format that the programme needs. Single episodes are looked up by story
 * ID without a programme.
 */
import { liveEvents, toLiveEventResponse } from '../news/liveEvents.ts';
import {
  getEpisodes,
  programmes,
  toCategory,
  toEpisode,
  toEpisodeSummary,
} from '../news/programmes.ts';
import { createSampleNews } from '../news/sampleNews.ts';
import { get, respondWithError, type Service } from '../service.ts';

const PAGE = 5;

/** The publisher's video programmes, their episodes, and live events. */
export const ott: Service = ({ startedAt }) => {
  const sampleNews = createSampleNews(startedAt);
  return [
    get('categories', () => programmes.map(toCategory)),
    get('categories/:code', ({ params: { code }, query }) => {
      const programme = programmes.find((one) => one.code === code);
      if (!programme) return respondWithError(404, 'no such programme');
      // Pages count from 1, and a missing, zero or unreadable number means the first. Page 2
      // covers the indexes 5 to 9.
      const page = Number(query.page) || 1;
      const all = getEpisodes(programme, sampleNews).map((story) =>
        toEpisodeSummary(programme, story),
      );
      const videos = all.slice((page - 1) * PAGE, page * PAGE);
      // The response format depends on the programme: a list with a page count for news, sections for all others.
      return code.startsWith('plumets')
        ? {
            response: videos,
            meta: { current_page: page, total_page: Math.ceil(all.length / PAGE) },
          }
        : {
            sectionHighlight: page === 1 ? all.slice(0, 2) : [],
            sectionHot: videos,
            sectionHotHeader: toCategory(programme).sectionHotHeader,
          };
    }),
    get('articles/:id', ({ params }) => {
      const story = sampleNews.story(params.id);
      // Gives the 404 both for an unknown story and for one that `toEpisode` turns into null or
      // undefined.
      return (story && toEpisode(story, sampleNews)) ?? respondWithError(404, 'no such episode');
    }),
    get('events', () => ({ events: liveEvents.map(toLiveEventResponse) })),
  ];
};
