/*
 * Answers a POST to track with an empty object and stores nothing.
 */
import { post, type Service } from '../service.ts';

export const track: Service = () => [post('track', () => ({}))];
