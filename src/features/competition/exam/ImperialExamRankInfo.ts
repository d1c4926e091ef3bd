/*
 * Wraps the record of a player in the exam ranking, and announces a changed score with an event so
 * that open windows redraw.
 */
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import type { Struct } from '#platform/core/remote/calls';
import { exposeFields } from '#player/fields';

export type ExamRank = Partial<Struct<'ExamRank'>>;

const FIELDS = {
  rid: 0,
  rank: 0,
  name: '',
  grade: 0,
  level: 0,
  icon: 0,
  vipLevel: 0,
  ability: 0,
  avatarId: 0,
};
export interface ImperialExamRankInfo extends Readonly<typeof FIELDS> {}

/** Player in the ranking of the exam. */
export class ImperialExamRankInfo {
  constructor(readonly record: ExamRank) {}

  static {
    exposeFields(ImperialExamRankInfo, ({ record }) => record, FIELDS);
  }

  /**
   * Kept out of `FIELDS` because the record calls it `point` and a change must send an event.
   */
  get score(): number {
    return this.record.point ?? 0;
  }
  set score(value: number) {
    // An equal value sends no event. Setting 0 on a record without points counts as equal too.
    if (typeof value !== 'number' || Number.isNaN(value) || value === this.score) return;
    this.record.point = value;
    App.dispatch(Events.examRankingChanged);
  }
}
