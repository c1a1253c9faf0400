import { openNewsroom, type Published } from '../news/newsroom.ts';
import { html, page, vornix } from './page.ts';

/** An article by its number, the headlines of the day for any other path. */
export function openNews() {
  const newsroom = openNewsroom(new Date());
  return (path: string): string => {
    const story = newsroom.story(/\d+$/.exec(path)?.[0] ?? '');
    const body = story ? article(story) : headlines(newsroom.stories.slice(0, 12));
    return page(vornix, story?.title ?? 'Vornix 早报', body);
  };
}

const picture = ({ scene, id }: Published, version: string) =>
  `<img alt="" src="{sandbox}/media/${scene}/${id}.webp?v=${version}">`;

const article = (
  story: Published,
) => `<article>${picture(story, 'w1280r16_9')}<h1>${html(story.title)}</h1>
<p class="by">${html(story.section.name)} · ${html(story.author)}</p>
${[story.summary, ...story.body]
  .map((line) =>
    line.startsWith('## ')
      ? `<h2>${html(line.slice(3))}</h2>`
      : `<p>${html(line.replace(/^[>!] /, ''))}</p>`,
  )
  .join('\n')}</article>`;

const headlines = (stories: Published[]) =>
  `<h1>Vornix 早报</h1><ul>${stories
    .map(
      (story) =>
        `<li><a href="/article/${story.id}">${picture(story, 'w320r4_3')}<span><b>${html(story.title)}</b>${html(story.section.name)}</span></a></li>`,
    )
    .join('')}</ul>`;
