import type { Words } from '#platform/core/words';

/** Events without data. Most of them report a changed property of the player. */
type Plain = Words<`
  c2 c4 c15 c16 c18 c19 c25 c27 c45 c76 c102 c104 c123 c126 c154 c166 c168 c187 c264 c265 c266 c267
  c268 c269 c271 c272 c277 c278 c281 c287 c304 c316 c317 c318 c319 c369 c396 c397 c398 c399 c400
  c401 c406 c407 c456 c457 c458 c459 c479 c502 c503 c504 c505 c507 c523 c534 c535 c548 c549
  c556 c557 c559 c560 c561 c562 c563 c564 c565 c566 c567 c594 c595 c620 c621 c623 c628 c629 c630
  c713`>;

declare module '#platform/core/App' {
  interface AppEvents extends Record<Plain, undefined> {}
}
