import { calls } from '#platform/core/remote/calls';

export const meridianCalls = calls('Player', {
  hall: {
    /** Raises `veinLv`, which starts at 0. If `coin` is 1, the server buys missing material. */
    reqUpVeinLv: 'coin: int',
  },
  client: {
    /**
     * The rows for the levels `veinLv` and `veinLv + 1` as JSON, because the client has no table for them: `{ id,
     * position, period, ball, meridian: [{ property, num }], consumeType, consumeNumber, itemMarketId }`. `id` is the
     * level, `ball` the number of lit points from 0 to 10, `consumeType` the item that the next level costs.
     */
    onloadHeroVein: 'rows: string[]',
    /** `row` is the level after the new `veinLv` as JSON; empty if there is none. */
    onUpVeinLv: 'ret: int, coin: int, row: string',
  },
});
