import { calls } from '#platform/core/remote/calls';

export const meridianCalls = calls('Player', {
  /** With `coin` 1, missing material is bought. */
  hall: { reqUpVeinLv: 'coin: int' },
  client: {
    /**
     * Levels as JSON, since the client has no table of them:
     * `{ id, position, period, ball, meridian: [{ property, num }], consumeType, consumeNumber, itemMarketId }`.
     */
    onloadHeroVein: 'rows: string[]',
    /** `row` is the next level as JSON. */
    onUpVeinLv: 'ret: int, coin: int, row: string',
  },
});
