import type { Published } from './newsroom.ts';

type Kind = { name: string; count: number; belongs: (story: Published) => boolean };

const from =
  (...sections: string[]) =>
  ({ section }: Published) =>
    sections.includes(section.name);

const kinds: Kind[] = [
  { name: '全站热读', count: 12, belongs: () => true },
  { name: '钱与技术', count: 8, belongs: from('财经', '科技') },
  { name: '影像精选', count: 3, belongs: ({ kind }) => kind === 'photos' },
  { name: '过好日子', count: 7, belongs: from('生活', '健康', '旅游') },
];

/** Takes the stories in the order in which readers like them. */
export const rankings = (popular: Published[]) =>
  kinds.map(({ name, count, belongs }, at) => ({
    name,
    colorSchema: `rankNews-${at + 1}`,
    items: popular
      .filter(belongs)
      .slice(0, count)
      .map(({ id, title }) => ({ id, data: { title } })),
  }));
