import { serve } from './core/area';

// What the operator's own servers answer to the shipped page.

const REGIONS = [
  { region_id: 1, region_name: '落霞一区', servers: 66 },
  { region_id: 2, region_name: '孤鹜二区', servers: 8 },
];

const NAMES = '秋水长天渔舟唱晚彭蠡之滨雁阵惊寒衡阳之浦';

/** Every server is this one, each with characters of its own. */
serve('/sandbox/servers', (query, { characters }) => {
  const place = { ip: query.get('host'), port: [Number(query.get('port'))] };
  const serverlist = REGIONS.flatMap(({ region_id, region_name, servers }) =>
    Array.from({ length: servers }, (_, index) => ({
      ...place,
      region_id,
      region_name,
      svr_id: region_id * 1000 + index + 1,
      show_name: NAMES.slice((index * 2) % NAMES.length).slice(0, 2),
      // The newest is new, one is closed, the others are more or less full.
      status: index === servers - 1 ? 0 : index === 3 ? 4 : 1 + (index % 3),
    })),
  );
  const account = `kevo:${query.get('uid')}`;
  const recentlist = [...characters.values()]
    .filter(character => character.account === account)
    .map(({ svrId, props }) => ({
      sid: svrId,
      region_id: Math.floor(svrId / 1000),
      updatetime: props.firstLogin,
    }));
  return { serverlist, recentlist, recommend: { region_id: 2, svr_id: 2008 } };
});

serve('/api/notice', () => ({
  popup: 0,
  data: { content: '<b>落霞与孤鹜齐飞，秋水共长天一色。</b><br/><br/>各位少侠，新服已经开启，欢迎前往。' },
}));

/** Reports go no further than here. */
serve('/api/point', () => ({}));
