import { existsSync, readFileSync } from 'node:fs';
import { OperatorServer } from '../tests/operator/OperatorServer';

// `npm run operator` serves the built game with the operator's server in tests/operator/.

if (!existsSync('dist-needs.json')) {
  console.log("dist-needs.json doesn't exist. Run npm run build first");
  process.exit(1);
}
const server = new OperatorServer(JSON.parse(readFileSync('dist-needs.json', 'utf8')), 'dist');
console.log(`落霞  ${await server.start()}host.html`);
