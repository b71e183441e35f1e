import { chromium } from '@playwright/test'
import { findChromium } from './tools/find-chromium.mjs'
import http from 'node:http'
const browser = await chromium.launch({ executablePath: findChromium() ?? undefined, ignoreDefaultArgs:['--disable-popup-blocking'] })
const U='http://localhost:4501'
const g = { browser, U, pages:{}, log:[] }
g.phone = async (name, o={}) => { const c = await browser.newContext({ viewport:{width:390,height:844}, deviceScaleFactor:1, isMobile:true, hasTouch:true, locale:'en-US', colorScheme:'dark', userAgent:'Mozilla/5.0 (Linux; Android 13; SM-A135F) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/126.0.0.0 Mobile Safari/537.36', ...o }); const p = await c.newPage(); p.setDefaultTimeout(5000); p.on('pageerror',e=>g.log.push(name+' ERR '+e.message)); p.on('console',m=>m.type()==='error'&&g.log.push(name+' CON '+m.text().slice(0,200))); p.on('response', r=>r.status()>=400&&g.log.push(name+' '+r.status()+' '+r.request().method()+' '+r.url())); g.pages[name]=p; g[name]=p; return p }
g.shot = async (p, f, o={}) => { await p.screenshot({ path:`/tmp/newcomer/${f}.png`, ...o }) }
g.text = async (p) => p.evaluate(()=>document.body.innerText)
// What is within the screen, with its place: the words a person can see and press.
g.see = async (p) => p.evaluate(()=>{ const out=[]; for (const e of document.querySelectorAll('a,button,input,select,textarea,[role=button],[role=tab]')) { const r=e.getBoundingClientRect(); if(!r.width||r.bottom<0||r.top>innerHeight) continue; const t=document.elementFromPoint(r.x+r.width/2,r.y+r.height/2); out.push(`${e.tagName.toLowerCase()}${e.disabled?'(off)':''} "${(e.innerText||e.getAttribute('aria-label')||e.placeholder||'').replace(/\s+/g,' ').slice(0,70)}" @${Math.round(r.x)},${Math.round(r.y)} ${Math.round(r.width)}x${Math.round(r.height)}${t&&(e.contains(t)||t.contains(e))?'':' COVERED'}`)} return out.join('\n') })
g.tap = (p, t, o={}) => p.getByText(t,{exact:true,...o}).first().tap()
g.b = (p, n, i=0) => p.getByRole('button',{name:n}).nth(i).tap()
g.w = ms => new Promise(r=>setTimeout(r,ms))
http.createServer(async (q, r) => { let b=''; for await (const c of q) b+=c
 try { const f = new Function('g','with(g){return (async()=>{'+b+'})()}'); const v = await f(g); r.end((typeof v==='string'?v:JSON.stringify(v,null,1)) ?? '') } catch (e) { r.end('ERR '+String(e.stack).slice(0,1500)) } }).listen(4504)
