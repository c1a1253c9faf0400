/*
 * Builds news pages from sample stories, issues and guest posts. The end of the path tells which
 * collection to search, and the item found is brought into the common shape that renderArticle
 * expects, or listed with renderHeadlines. A failed lookup falls through to the latest headlines
 * instead of an error. The sample news is created once per call of createNewsPages and shared by
 * its requests.
 */
import { posts } from '../guestColumn/posts.ts';
import { createSampleNews, type Published } from '../news/sampleNews.ts';
import type { Scene } from '../story.ts';
import { escapeHtml, renderPage, vornix } from './page.ts';

/** The pages show the article, issue or post whose ID is in their path, otherwise the latest headlines. */
export function createNewsPages() {
  const sampleNews = createSampleNews(new Date());
  return (path: string): string => {
    // For /issue/9001 kind is "issue/" and id is "9001"; for post-12.html they are "post-" and
    // "12"; for /article/64001 kind is undefined, which means a story. A path without a final
    // number gives an empty ID.
    const [, kind, id = ''] = /(issue\/|post-)?(\d+)(\.html)?$/.exec(path) ?? [];
    if (kind === 'issue/') {
      const issue = sampleNews.issue(id);
      if (issue) return renderHeadlines(issue.title, issue.stories);
    } else if (kind === 'post-') {
      // The ID from the path is text, so the post's ID is converted before the comparison.
      const post = posts.find((one) => String(one.id) === id);
      if (post) return renderArticle({ ...post, from: [post.column, post.by.name] });
    } else {
      const story = sampleNews.story(id);
      if (story) {
        const { section, author, summary, body } = story;
        // The body is set after the spread so that it replaces the story's own body with one that
        // starts with the summary.
        return renderArticle({ ...story, from: [section.name, author], body: [summary, ...body] });
      }
    }
    return renderHeadlines('Vornix 早报', sampleNews.stories.slice(0, 12));
  };
}

/**
 * The common shape of stories and posts. The entries of from form the byline, and a null scene
 * means that there is no image.
 */
type Text = {
  id: number;
  title: string;
  scene: Scene | null;
  from: readonly string[];
  body?: readonly string[];
};

const renderStoryImage = ({ scene, id }: Pick<Text, 'scene' | 'id'>, version: string) =>
  scene ? `<img alt="" src="{sandbox}/media/${scene}/${id}.webp?v=${version}">` : '';

/**
 * The rest object keeps the scene and ID for the image. Of the line prefixes, "## " makes a
 * subheading, while "> " and "! " are removed and leave a plain paragraph.
 */
const renderArticle = ({ title, from, body = [], ...text }: Text) =>
  renderPage(
    vornix,
    title,
    `<article>${renderStoryImage(text, 'w1280r16_9')}<h1>${escapeHtml(title)}</h1>
<p class="by">${escapeHtml(from.join(' · '))}</p>
${body
  .map((line) =>
    line.startsWith('## ')
      ? `<h2>${escapeHtml(line.slice(3))}</h2>`
      : `<p>${escapeHtml(line.replace(/^[>!] /, ''))}</p>`,
  )
  .join('\n')}</article>`,
  );

const renderHeadlines = (title: string, stories: readonly Published[]) =>
  renderPage(
    vornix,
    title,
    `<h1>${escapeHtml(title)}</h1><ul>${stories
      .map(
        (story) =>
          `<li><a href="/article/${story.id}">${renderStoryImage(story, 'w320r4_3')}<span><b>${escapeHtml(story.title)}</b>${escapeHtml(story.section.name)}</span></a></li>`,
      )
      .join('')}</ul>`,
  );
