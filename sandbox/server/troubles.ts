import { control } from './core/area';

/**
 * What can go wrong, for developers to see how the client takes it:
 * ?version=1 refuses every client as outdated, ?name=1 every new name (0 ends it), ?kick=2 sends everybody away
 * with that message, ?error=TEXT reports a fault of the server, ?drop=1 cuts all connections. With &rid=ID the last
 * three meet that character alone.
 */
control('/sandbox/trouble', (query, { refusals, sessions }) => {
  for (const name of ['version', 'name'] as const) {
    if (query.has(name)) refusals[name] = query.get(name) !== '0';
  }
  const [code, error] = [Number(query.get('kick')), query.get('error')];
  const rid = Number(query.get('rid'));
  for (const session of [...sessions]) {
    if (rid && session.character?.rid !== rid) continue;
    if (error) session.client.recvSvrErr(error);
    if (code > 0 && code < 128) session.refuse(code);
    else if (query.has('drop')) session.drop();
  }
  return refusals;
});
