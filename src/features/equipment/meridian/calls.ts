import { calls } from '#platform/core/remote/calls';

export const meridianCalls = calls('Player', {
  hall: {
    /** If `coin` is 1, the server buys missing material. */
    reqUpVeinLv: 'coin: int',
  },
  client: {
    /**
     * Levels as JSON, because the client has no table for them: `{ id, position, period, ball, meridian: [{
     * property, num }], consumeType, consumeNumber, itemMarketId }`.
     */
    onloadHeroVein: 'rows: string[]',
    /** `row` is the next level as JSON. */
    onUpVeinLv: 'ret: int, coin: int, row: string',
  },
});
