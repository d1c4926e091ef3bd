import { type SuitCondition, SuitConstD } from '#data/SuitConstD';
import { Msg } from '#framework/messages/Msg';

const MET = '#31D935';
const UNMET = '#F95555';
/** Type of the condition that requires a quality. */
const QUALITY = 6;
const LOWEST = 1;
const HIGHEST = 7;

interface Options {
  readonly type: number;
  readonly msgId: string | number;
  readonly slots?: readonly any[] | null;
  /** If false, the text shows 0 for each count. The colours still depend on the real counts. */
  readonly isCountShown?: boolean;
  readonly index?: number;
}

const qualityName = (quality: number) =>
  Msg.getContent('common_quality_desc2').split(',')[Math.min(Math.max(quality, LOWEST), HIGHEST)] ?? '';

/** Returns the text of the suit conditions, with the current counts. */
export function conditionDesc(conditions: readonly SuitCondition[], options: Options): string {
  const { type: suitType, msgId, slots, isCountShown = true, index } = options;
  const { valueMap } = SuitConstD.getCurNum(suitType, conditions, slots);
  const values: Record<string, string | number> = index === undefined ? {} : { Index: index };
  for (const { type, value: target } of conditions) {
    if (!type) continue;
    const count = valueMap[type] ?? 0;
    values[`Tar${type}`] = target;
    values[`Cur${type}`] = count;
    if (!target) continue;
    values[`Clr${type}`] = count >= target ? MET : UNMET;
    values[`Cur${type}`] = isCountShown ? Math.min(count, target) : 0;
  }
  for (const name of [`Tar${QUALITY}`, `Cur${QUALITY}`])
    if (name in values) values[name] = qualityName(Number(values[name]));
  return Msg.getParam(msgId, values);
}
