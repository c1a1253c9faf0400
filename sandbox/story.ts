export type Scene =
  | 'skyline'
  | 'sea'
  | 'mountain'
  | 'market'
  | 'stadium'
  | 'laboratory'
  | 'newsroom'
  | 'chart'
  | 'kitchen'
  | 'festival'
  | 'railway'
  | 'satellite'
  | 'school'
  | 'hospital'
  | 'farm'
  | 'museum'
  | 'court'
  | 'forest';

/** A sample news story in simplified Chinese. The sandbox converts it to traditional Chinese. */
export type Story = {
  title: string;
  summary: string;
  /**
   * One string per paragraph. Strings with these prefixes become other blocks:
   *
   * - "## 标题": subheading
   * - "> 引文——作者": quote with its author
   * - "! 说明": image with its caption
   * - "@ youtube M7lc1UVf-VE": video with its type and ID
   */
  body: string[];
  author: string;
  tags: string[];
  scene: Scene;
  /** The format of the story. Defaults to an article with text. */
  kind?: 'video' | 'photos';
};
