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
   * Paragraphs. Prefixes: "## " subheading, "> " quote, "! " image with this caption, "@ " another video, as
   * type and ID.
   */
  body: string[];
  author: string;
  tags: string[];
  scene: Scene;
  /** The screen that opens. Defaults to an article. */
  kind?: 'video' | 'photos';
};
