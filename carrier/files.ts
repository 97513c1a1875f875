import { serveStatic } from '@hono/node-server/serve-static';
import { Hono, type Context, type MiddlewareHandler } from 'hono';
import { existsSync } from 'node:fs';
import { basename } from 'node:path';
import { countryPicture } from './pictures.ts';
import type { CarrierEnv } from './state/state.ts';

const LABELS = 'src/assets/labels';

/** The build's own files, named after their content. */
const HASHED = /^\/(media\/)?[^/]+-[\w-]{8}\.\w+$/;
const NO_SCREENS = /^\/(access|maintain|pages|static)\/|\.[^/]*$/;

/** The files that the app fetches from the carrier, and the app itself. Folders are seen from the project's root. */
export function files(app: string): Hono<CarrierEnv> {
  const routes = new Hono<CarrierEnv>();

  routes.get('/static/*', from('carrier'));
  routes.get('/static/languages/*', labels());
  routes.get('/static/img/bg/v2/:device{mobile|tablet}/:file{bg-[A-Z][A-Z]\\.jpg}', ({ req, body }) =>
    body(countryPicture(req.param('file').slice(3, 5), req.param('device') === 'tablet'), 200, { 'Content-Type': 'image/svg+xml' }),
  );
  routes.get('/pages/:file{.+\\.(css|js|svg)}', from('carrier'));
  routes.get('/pages/frame.js', from('src/platform', '/pages'));

  routes.get('*', keepOutOfFrames, from(app));
  routes.get('*', async (context, next) => {
    if (NO_SCREENS.test(context.req.path)) return context.notFound();
    return (await serveStatic<CarrierEnv>({ path: `${app}/index.html`, onFound: setCaching })(context, next)) ?? context.notFound();
  });
  return routes;
}

/** No other site may show the app in a frame, where people could be tricked into tapping it. */
const keepOutOfFrames: MiddlewareHandler<CarrierEnv> = async (context, next) => {
  await next();
  context.header('Content-Security-Policy', "frame-ancestors 'self'");
};

/** A language in any country: where the country has no variety of its own, the file is that of the language. */
function labels(): MiddlewareHandler<CarrierEnv> {
  return serveStatic({
    root: LABELS,
    rewriteRequestPath(path) {
      const code = basename(path, '.json');
      return `/${existsSync(`${LABELS}/${code}.json`) ? code : code.split('-')[0]}.json`;
    },
    onFound: setCaching,
  });
}

function from(folder: string, under = ''): MiddlewareHandler<CarrierEnv> {
  if (!existsSync(folder)) return (_, next) => next();
  return serveStatic({ root: folder, rewriteRequestPath: (path) => path.slice(under.length), onFound: setCaching });
}

/** A file whose name changes with its content is kept for good, anything else is asked for anew. */
function setCaching(_: string, context: Context): void {
  context.header('Cache-Control', HASHED.test(context.req.path) ? 'public, max-age=31536000, immutable' : 'no-cache');
}
