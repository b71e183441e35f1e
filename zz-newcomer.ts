import { startPlatform } from './platform/start'
import { introduction } from './platform/introduction'
import http from 'node:http'
const p = await startPlatform({ port: 4501, client: 'dist-newcomer', seed: Date.now(), compresses: true } as any)
console.log(p.url, introduction(p.accounts))
http.createServer(async (q, r) => { let b=''; for await (const c of q) b+=c
 try { const f = new Function('p','return (async()=>{'+b+'})()'); r.end(JSON.stringify(await f(p),null,1) ?? 'undefined') } catch (e) { r.end(String((e as any).stack)) } }).listen(4503)
