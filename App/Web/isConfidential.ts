import type { Link } from '@/Links';

/** What is sent there can't be read on the way; on this machine it has none. */
export const isConfidential = ({ protocol, hostname }: Link): boolean =>
  protocol === 'https:' || /^(.+\.)?localhost$/.test(hostname);
