import { lookup } from 'node:dns';
import { connect } from 'node:net';
import { serve } from '@hono/node-server';
import { Hono } from 'hono';
import { compress } from 'hono/compress';
import { createService, samplePassword } from './index';

const port = Number(process.env.PORT ?? 4400);
const service = createService({ bundle: process.env.BUNDLE });
// Compressed only here: tests call the service without a network and read plain responses.
const { fetch } = new Hono()
  .use(compress())
  .all('*', (c) => service.fetch(c.req.raw, c.env as object));
const server = serve({ fetch, port, hostname: '127.0.0.1' }, () => {
  console.log(
    `Ledgora: http://ledgora.localhost:${port} (owner@harbor.example, password ${samplePassword})`,
  );
  // Safari asks the system, which knows no names below `localhost` before macOS 26.
  if (process.platform === 'darwin')
    lookup('ledgora.localhost', (error) => {
      if (error)
        console.log('Safari cannot find this address on this Mac. Chrome and Firefox can.');
    });
});

server.on('error', (error) => {
  console.error(error.message);
  process.exit(1);
});

// Metro tells the page of changed files over a socket that it expects at the page's own address.
const metro = process.env.METRO;
if (metro)
  server.on('upgrade', (request, socket, head) => {
    const target = connect(Number(metro), '127.0.0.1', () => {
      const headers = Object.entries(request.headers).map(([name, value]) => `${name}: ${value}`);
      target.write(`GET ${request.url} HTTP/1.1\r\n${headers.join('\r\n')}\r\n\r\n`);
      target.write(head);
      target.pipe(socket).pipe(target);
    });
    target.on('error', () => socket.destroy());
    socket.on('error', () => target.destroy());
  });

for (const signal of ['SIGINT', 'SIGTERM'] as const)
  process.once(signal, () => {
    server.close(() => process.exit(0));
    setTimeout(() => process.exit(0), 500).unref();
  });
